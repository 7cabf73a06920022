import { z } from 'zod'
import { accessway } from './enums'
import { text } from './schemas'
import type { PlatformAct } from './visitorRequests'

const {
  mp,
  wxopen,
  wxkefu,
  wxshop,
  whatsapp,
  messenger,
  line,
  telegram,
  douyin,
  kuaishou,
  xiaohongshu,
  bdbcp,
} = accessway

/** The platforms that can be tried without an account of theirs, with what their customers can do beside writing. */
export const platformActs = new Map<number, PlatformAct['name'][]>([
  [mp, ['follow', 'menu', 'become', 'locate', 'introduce']],
  [wxopen, []],
  [wxkefu, []],
  [wxshop, []],
  [whatsapp, ['press']],
  [messenger, ['menu', 'press', 'subscribe']],
  [line, ['follow', 'menu']],
  [telegram, []],
  [douyin, ['follow', 'card']],
  [kuaishou, ['follow']],
  [xiaohongshu, ['follow', 'comment']],
  [bdbcp, []],
])

export const platformChannels = [...platformActs.keys()]

/** What the owner of accounts on a platform is asked: which of them the company may serve. */
export interface PlatformConsent {
  channel: number
  company: string
  accounts: {
    appid: string
    appname: string
    /** For binding it by hand instead, where that is possible. */
    appsecret?: string
    isBound: boolean
  }[]
  /** Any account can be tried: it is enough to name one. */
  takesNames: boolean
}

/** The owner's answer: one of these accounts, or the name of another one. */
export const agreedAccount = z.object({
  appid: text(64).optional(),
  appname: text(1_000).trim().max(30).optional(),
})
export type AgreedAccount = z.infer<typeof agreedAccount>

/** What an official account can have copied from WeChat, by the names of the jobs that do it. */
export const platformCopies = [
  'MPDraftSync',
  'MPFreepublishSync',
  'MPMediaImgSync',
  'MPMediaVideoSync',
] as const
