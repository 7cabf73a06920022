import type { ChannelAccount } from '../channelAccounts'

/** What an agent or AI employee had to do with conversations; times in whole seconds. */
export interface WorkloadRow {
  operatorid: number
  /** 0 for AI employees. */
  groupid: number
  chatnum: number
  validchatcount: number
  omissionchatcount: number
  /** First answered after more than a minute. */
  delaycount: number
  msgcount: number
  vcount: number
  ocount: number
  /** Handed to somebody else; the names say it the other way round. */
  inset: number
  /** Got from somebody else. */
  outset: number
  /** Of all conversations that are over together, and how many of them have lasted. */
  chaspan: number
  timedchatnum: number
  /** All first answers together, how many there were, and on average. */
  responsetime: number
  answeredchatnum: number
  avgresponsetime: number
  /** All answers together, how many there were, and on average. */
  avgtime: number
  answernum: number
  avgavgtime: number
  thirtyrspnum: number
  nicenum: number
  goodnum: number
  normalnum: number
  unvalidchatnum: number
  clued: number
  cluedchatnum: number
}

export interface WorkloadReport {
  list: WorkloadRow[]
  /** The company's accounts on all channels. */
  thirds: ChannelAccount[]
}
