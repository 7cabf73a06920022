export interface ChannelEvents {
  /** The company has given an account up. */
  accountUnbound: { kind: number; appid: string }
}
