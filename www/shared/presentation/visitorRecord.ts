import type { Id } from '@/contract/sharedConfig'

/** What sessions, customers, leave messages and visits of a website tell about their visitor. */
export interface VisitorRecord {
  /** The channel. */
  accessway?: Id
  avatar?: string
  remark?: string
  nickname?: string
  iplocation?: string
  /** The two agents of a colleague conversation. */
  initiator?: Id
  receiver?: Id
  /** The mini program's platform. */
  appkind?: Id
  /** The name of the channel's account. */
  appname?: string
  /** The number from which they write. */
  ownnumber?: string
  /** Of web visitors: 0 the widget, otherwise a chat link. */
  apptype?: Id
  /** Above 0 for visitors from a paid search result. */
  scene?: Id
  /** The page from which a web visitor came. */
  pagerefer?: string
  searchkey?: string
}
