import { z } from 'zod'
import { appid, type ListedAccount } from './channelAccounts'
import { json, jsonText, text } from './schemas'

/** A page on Facebook whose fans write to the company. */
export interface MessengerPageRow extends ListedAccount {
  id: string
  /** Only its mask. */
  access_token: string
}

/** Blanks at the ends count for nothing. */
export const trimmed = (most: number, least = 1) => text(1_000).trim().min(least).max(most)

export const messengerPageForm = z.object({
  /** Of a page that is bound already; without it another one is bound. */
  id: appid.optional(),
  pagename: trimmed(30),
  pageid: trimmed(32),
  /** Left out where it stays as it is. */
  token: trimmed(200).optional(),
})
export type MessengerPageForm = z.infer<typeof messengerPageForm>

export const webLink = text(4_000).regex(/^https?:\/\/\S+$/i)

/** What fans get: a text, a picture as JSON text, or a whole template. */
export const contentKind = { text: '0', picture: '1', template: '2' } as const
export type ContentKind = (typeof contentKind)[keyof typeof contentKind]

export const words = trimmed(200)
export const pictureRef = jsonText(z.object({ url: webLink, thumburl: webLink }))

/** Content that stays as it came, as long as it can be read. */
export const readable = <Schema extends z.ZodType>(schema: Schema) =>
  json.refine((content) => schema.safeParse(content).success, 'can not be read')
