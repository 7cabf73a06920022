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
