import type { ImportedContact } from './whatsAppRequests'

/** Who carries the company's WhatsApp messages. Pages offer ChatApp alone; numbers of the others may be bound. */
export const whatsAppProvider = { yCloud: 1, infobip: 2, chatApp: 3 } as const
export type WhatsAppProvider = (typeof whatsAppProvider)[keyof typeof whatsAppProvider]

/** How the provider says that a number is; it may send other words. */
export const numberState = { available: 'AVAILABLE', limited: 'LIMITED', blocked: 'BLOCKED' } as const

/** How a provider judges a number, and why it isn't "AVAILABLE". */
export interface NumberHealth {
  state: string
  errmsg: string
}

/** A business number that the company bound. */
export interface WhatsAppAccount extends NumberHealth {
  /** The number, digits alone. */
  appid: string
  appname: string
  /** The provider's channel (ChatApp) or business account (YCloud). */
  openappid: string
  createtime: number
  /** When the provider's contract ends; 0 where it doesn't say. */
  expireddate: number
}

/** A bound number as others choose it: to send from, or to write templates for. */
export type WhatsAppSender = Pick<WhatsAppAccount, 'appid' | 'appname' | 'openappid'>

export const isPhoneNumber = (typed: string): boolean => /^\+?\d{1,20}$/.test(typed)

/** Somebody whom the company can reach over WhatsApp. */
export interface WhatsAppContact {
  id: number
  nickname: string
  /** The number, digits alone. */
  openid: string
  /** The Chinese name of a country or region, or nothing. */
  country: string
  createtime: number
}

export const LONGEST_NICKNAME = 20
/** How many contacts can be typed, and how many come with one workbook. */
export const MOST_TYPED = 100
export const MOST_IMPORTED = 1_000

/** A workbook of contacts that an agent chose, read by the host. */
export interface ContactFile {
  filename: string
  filesize: number
  contacts: ImportedContact[]
}
