export interface OfficialMenuEvents {
  /** Followers of an official account see another menu, or one of them does. */
  followerMenuChanged: { appid: string }
}
