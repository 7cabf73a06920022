import type { Flag } from './sharedConfig'

/** What visitors see of a widget beside the conversation, in their language. */

/** How the chat button stands on a page. */
interface ButtonLook {
  /** A tab at the edge of the screen instead of a round button. */
  edge: boolean
  left: boolean
  /** Distances from the side and the bottom of the page, in pixels. */
  side: number
  bottom: number
  shown: 'always' | 'talking' | 'never'
}

/** How a plug-in widget stands on the company's pages. */
export interface SiteLook {
  desktop: ButtonLook & { width: number; height: number }
  /** The window takes the width of the screen, and so many percent of its height. */
  phone: ButtonLook & { share: number }
  /** Whether answers show while the window is closed. */
  preview: boolean
  /** Whether the window is open again on the next page. */
  keepstate: boolean
  /** What screen readers call the button, and the answers that wait there. */
  chat: string
  news: string
  /** The chat opens by itself after so many seconds on the site. */
  opening?: { after: number; onlyOnline: boolean }
}

/** Another way to reach the company. */
export interface Entrance {
  kind: 'tel' | 'messenger' | 'line' | 'whatsapp' | 'email' | 'telegram'
  url: string
}

/** Stands before the conversation. */
export interface WelcomePane {
  logo: string
  greeting: string
  /** What the button says that leads to the conversation; absent without the button. */
  start?: string
  links: { title: string; url: string }[]
}

/** What the settings of entrances hold. `…intmode` is 1 for values that were typed in. */
export interface EntranceSettings {
  showtel: Flag
  /** 0: the company's number, 1: that of the agent who serves the visitor, 2: `customtel`. */
  telpriority: 0 | 1 | 2
  customtel: string
  showmsger: Flag
  msgerintmode: 1
  msgerpageid: string
  showline: Flag
  lineintmode: 1
  lineinfo: string
  showwa: Flag
  waintmode: 1
  wacode: string
  wanum: string
  showemail: Flag
  emailintmode: 1
  emaiinfo: string
  showtg: Flag
  tgintmode: 1
  tginfo: string
}

/** The settings of the welcome page; `wlcmcontent` and `wlcmapps` are JSON texts. */
export interface WelcomeSettings {
  wlcmvisible: Flag
  /** The address of a picture. */
  wlcmlogo: string
  /** The greeting for each language. */
  wlcmcontent: string
  /** `WelcomeApps`. */
  wlcmapps: string
}

export interface WelcomeLink {
  title: string
  url: string
}

/** What the welcome page offers. */
export interface WelcomeApps {
  chat: { visible?: Flag; title: Record<string, string> }
  links?: { visible?: Flag; items?: WelcomeLink[] }
}

/** When visitors may begin a conversation: 0 always, 1 while agents are online. */
export interface UsabilitySettings {
  allowinitchat: Flag
}
