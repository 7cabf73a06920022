import { accessway } from './enums'

const { web, mp, wxopen, wxkefu, douyin, wxshop, xiaohongshu, kuaishou } = accessway
const { messenger, whatsapp, telegram, line } = accessway

/** The channels whose accounts companies keep in the hub, in its order. */
export const hubChannels: readonly number[] = [
  web,
  mp,
  wxopen,
  wxkefu,
  douyin,
  wxshop,
  xiaohongshu,
  kuaishou,
  messenger,
  whatsapp,
  telegram,
  line,
]

/** An account of a channel that the company bound. */
export interface ChannelAccount {
  appid: string
  appname: string
  /** The channel's code. */
  kind: number
}

/** How much of each kind the company bound. */
export interface BoundCounts {
  list: { kind: number; count: number }[]
  /** Apps of outside tools. */
  appstore: { authcount: number }
}
