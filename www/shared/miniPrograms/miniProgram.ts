/** A mini program that something here opens. */
export interface MiniProgram {
  appid: string
  name: string
  /** Empty for one that was typed. */
  headimg: string
}
