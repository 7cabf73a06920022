import type { Flag } from './sharedConfig'
import { jsonRecord } from './storedText'

/** What a button of the menu above a visitor's text box does. */
export const menuKind = { message: 1, page: 2, call: 3 } as const
export type MenuKind = (typeof menuKind)[keyof typeof menuKind]

/** What the company answers to a button of the first kind. */
export const menuMessage = { text: 1, picture: 2, audio: 3, link: 4 } as const
export type MenuMessage = (typeof menuMessage)[keyof typeof menuMessage]

export interface MenuItem {
  kind: MenuKind
  /** A key of the icon table; empty for none. */
  icon: string
  name: string
  /**
   * The address or the phone number, or a message: the text itself, or a record of `MenuContents` as JSON text.
   */
  data: { type?: MenuMessage; content: string }
  /** 1: it stands out. */
  style: Flag
}

/** The members of a message that is no plain text. */
export interface MenuContents {
  picture: { url: string; thumburl: string }
  /** `playlength` in seconds. */
  audio: { url: string; playlength: string; displayname: string }
  link: { title: string; imgurl: string; linkurl: string; description: string }
}

/** The menus of a widget by language, `default` for all others, as JSON text, and whether visitors see them. */
export interface SelfMenuSettings {
  /** None before the menu is saved for the first time, which shows it. */
  smvisible?: Flag
  smitems: string
}

/** Content that can't be read counts as empty. */
export const menuContent = <Type extends keyof MenuContents>(content: string): Partial<MenuContents[Type]> =>
  jsonRecord(content) as Partial<MenuContents[Type]>
