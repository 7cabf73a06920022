import { z } from 'zod'
import { appid } from './channelAccounts'
import { contentKind, pictureRef, readable, trimmed, webLink, words } from './messenger'
import { json, jsonText, numeric, text } from './schemas'

export const templateKind = { generic: 3, button: 4, media: 5 } as const
export type TemplateKind = (typeof templateKind)[keyof typeof templateKind]

/** What a template of the media kind shows. */
export const mediaKind = { picture: '0', video: '1' } as const

/** What a fan says by pressing a button. */
export const buttonReply = jsonText(
  z.discriminatedUnion('contenttype', [
    z.object({ contenttype: z.literal(contentKind.text), content: words }),
    z.object({ contenttype: z.literal(contentKind.picture), content: pictureRef }),
  ]),
)

const title = trimmed(20)
const button = z.discriminatedUnion('type', [
  z.object({ type: z.literal('web_url'), title, url: webLink }),
  z.object({ type: z.literal('postback'), title, payload: readable(buttonReply) }),
  z.object({
    type: z.literal('phone_number'),
    title,
    code: text(5).regex(/^\+\d{1,4}$/),
    payload: text(20),
  }),
])
export type TemplateButton = z.infer<typeof button>

export const MOST_BUTTONS = 3
const buttons = z.array(button).min(1).max(MOST_BUTTONS)

const file = { url: webLink, thumburl: webLink }
const contents = {
  generic: z.object({
    ...file,
    subtitle: trimmed(40, 0),
    action: z.union([z.literal(''), webLink]),
    buttons,
  }),
  button: z.object({ buttons }),
  media: z.object({
    contenttype: z.enum(mediaKind),
    url: webLink,
    /** Videos may have none. */
    thumburl: z.union([z.literal(''), webLink]),
    buttons,
  }),
}

/** The keys of all kinds; each has its own of them. */
export interface TemplateContent {
  url?: string
  thumburl?: string
  subtitle?: string
  /** Where a click on the card leads. */
  action?: string
  contenttype?: (typeof mediaKind)[keyof typeof mediaKind]
  buttons: TemplateButton[]
}

const form = <Kind extends TemplateKind, Content extends z.ZodType>(contenttype: Kind, content: Content) =>
  z.object({
    appid,
    contenttype: z.literal(contenttype),
    /** 0 for a new one. */
    id: numeric,
    title,
    content: jsonText(content),
  })

export const templateForm = z.discriminatedUnion('contenttype', [
  form(templateKind.generic, contents.generic),
  form(templateKind.button, contents.button),
  form(templateKind.media, contents.media),
])
export type TemplateForm = z.output<typeof templateForm>

export interface MessengerTemplateRecord {
  id: string
  title: string
  content: TemplateContent
}

/** A template as lists and the picker show it. */
export interface MessengerTemplateRow extends MessengerTemplateRecord {
  content: TemplateContent & { title: string; buttons: (TemplateButton & { id: string })[] }
}

/** A row that was chosen to be sent later; its buttons have lost their ids. */
export const chosenTemplate = jsonText(
  z.object({
    title,
    content: z.union([contents.media, contents.generic, contents.button]),
  }),
  json,
)

export const wantedTemplates = z.object({
  appid,
  contenttype: z.literal(Object.values(templateKind)),
  /** Part of what stands on a template. */
  title: text(100),
  page: z.int().min(1),
  size: z.int().min(1).max(200),
})
