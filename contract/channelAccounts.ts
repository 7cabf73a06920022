/** An account of a channel that the company bound. */
export interface ChannelAccount {
  appid: string
  appname: string
  /** The channel's code. */
  kind: number
}
