import { z } from 'zod'
import { numeric, programLanguage, text } from './schemas'
import { LONGEST_NICKNAME, whatsAppProvider } from './whatsApp'

// What pages ask about the company's numbers and contacts.

const required = (most: number) =>
  text(most)
    .transform((value) => value.trim())
    .pipe(text(most, 1))

export const provider = numeric.pipe(z.literal(Object.values(whatsAppProvider)))

/** A phone number in any of the forms in which people write it down whole; it is kept as its digits. */
export const phoneNumber = text(40)
  .transform((value) => value.trim().replace(/^(\+|00)/, ''))
  .pipe(z.string().regex(/^\d{1,20}$/))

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

const country = text(50)

/** Days are named by their 00:00 UTC, as text; empty where none is chosen. */
export const day = z.union([z.literal('').transform(() => undefined), numeric])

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

/** What the host asks for when an agent exports contacts: the filter, and the words of the workbook. */
export const contactSheet = z.object({
  filter: contactFilter,
  name: text(30, 1),
  titles: z.array(text(100)).length(4),
  /** In which countries are named. */
  language: programLanguage,
})
export type ContactSheet = z.output<typeof contactSheet>
