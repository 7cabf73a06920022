import { z } from 'zod'
import { numeric, text } from './schemas'

/** Who carries the company's WhatsApp messages. Pages offer ChatApp alone; numbers of the others may be bound. */
export const whatsAppProvider = { yCloud: 1, infobip: 2, chatApp: 3 } as const
export type WhatsAppProvider = (typeof whatsAppProvider)[keyof typeof whatsAppProvider]

export const provider = numeric.pipe(z.literal(Object.values(whatsAppProvider)))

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

const required = (most: number) =>
  text(most)
    .transform((value) => value.trim())
    .pipe(text(most, 1))

/** A phone number in any of the forms in which people write it down whole; it is kept as its digits. */
export const phoneNumber = text(40)
  .transform((value) => value.trim().replace(/^\+/, ''))
  .pipe(z.string().regex(/^\d{1,20}$/))

export const isPhoneNumber = (typed: string): boolean => /^\+?\d{1,20}$/.test(typed)

/** What a provider wants to know of a number that the company holds there. */
export const numberBinding = z.discriminatedUnion('platform', [
  z.object({
    spaceid: required(50),
    appid: phoneNumber,
    accesskeyid: required(100),
    accesskeysecret: required(100),
    platform: z.literal(whatsAppProvider.chatApp),
  }),
  z.object({
    appid: phoneNumber,
    wabaid: required(30),
    wabaname: required(30),
    apikey: required(100),
    platform: z.literal(whatsAppProvider.yCloud),
  }),
  z.object({
    appid: phoneNumber,
    appname: required(30),
    apikey: required(100),
    apihost: required(50),
    platform: z.literal(whatsAppProvider.infobip),
  }),
])
export type NumberBinding = z.output<typeof numberBinding>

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

const country = text(50)

/** Days are named by their 00:00 UTC, as text; empty where none is chosen. */
const day = z.union([z.literal('').transform(() => undefined), numeric])

export const contactFilter = z.object({
  create_start: day,
  create_end: day,
  country,
  name: text(100).transform((value) => value.trim()),
})
export type ContactFilter = z.output<typeof contactFilter>

export const pageOfList = {
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(1_000)),
}

export const contactQuery = contactFilter.extend(pageOfList)
export type ContactQuery = z.output<typeof contactQuery>

export const contactChange = z.object({ id: numeric, nickname: required(LONGEST_NICKNAME), country })

/** A row of a workbook; names that are too long lose their end. */
export const importedContact = z.object({
  phone: phoneNumber,
  nickname: text()
    .transform((name) => [...name.trim()].slice(0, LONGEST_NICKNAME).join(''))
    .default(''),
  country: country.default(''),
})
export type ImportedContact = z.input<typeof importedContact>

/** A workbook of contacts that an agent chose, read by the host. */
export interface ContactFile {
  filename: string
  filesize: number
  contacts: ImportedContact[]
}

/** What the host asks for when an agent exports contacts: the filter, and the words of the workbook. */
export const contactSheet = z.object({
  filter: contactFilter,
  name: text(30, 1),
  titles: z.array(text(100)).length(4),
})
export type ContactSheet = z.output<typeof contactSheet>
