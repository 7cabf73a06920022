import type { WhatsAppProvider, WhatsAppSender } from './whatsApp'
import {
  headerMedia,
  reviewOf,
  templateParts,
  variablesIn,
  type MediaFormat,
  type TemplateExample,
  type WhatsAppTemplate,
} from './whatsAppTemplates'

// One approved template that goes from one of the company's numbers to many of its contacts.

export const massState = { waiting: 0, sending: 1, completed: 2, cancelled: 3 } as const
export const memberState = { waiting: 0, sent: 1, failed: 2 } as const

export const MOST_RECIPIENTS = 200
export const LONGEST_TITLE = 20

export interface MassSendTask extends WhatsAppSender {
  id: number
  title: string
  /** A code of `massState`. */
  state: number
  /** The same as `createtime` where it goes out at once. */
  sendtime: number
  createtime: number
  allnumber: number
  successnumber: number
  failurenumber: number
  /** The agent. */
  creator: number
  platform: WhatsAppProvider
  /** The recipients are phone numbers. */
  sendertype: 1
  /** Their numbers, a list as JSON text. */
  sendercontent: string
  /** That of templates. */
  contenttype: 9
  /** A `MassSendContent` as JSON text. */
  content: string
}

/** What somebody gets who presses a button of the template: a text, or the address of a picture. */
export interface ButtonReply {
  type: 0 | 1
  content: string
}

export interface MassSendContent {
  /** The template's id. */
  tempid: string
  /** The values of its variables, where it has any. */
  param?: TemplateExample
  /** How people know the file that this sending brings. */
  filename?: string
  /** The replies alone, in the order of the buttons, and then with what they are. */
  payload?: string[]
  quickreply?: ButtonReply[]
}

export interface MassSendMember {
  id: number
  /** The phone number. */
  openid: string
  /** A code of `memberState`. */
  state: number
  /** 0 until then. */
  sendtime: number
  arrivetime: number
  /** Why it failed: a `SendingFault`, "serviceFailed", "customerBlocked", or the provider's own words. */
  reason: string
}

/** A template as one customer got it. */
export interface SentTemplate {
  /** As JSON text. */
  components: string
  values: TemplateExample
  /** Of the file above the text, as people know it. */
  filename: string
}

/** What a template asks of every sending. */
export interface AskedValues {
  /** The variables of header and body, repeats included. */
  header: string[]
  body: string[]
  /** The file above the text, where each sending brings its own. */
  file?: { format: MediaFormat; name: string }
  /** The texts of the buttons: each has a reply. */
  buttons: string[]
}

export function askedBy(components: string): AskedValues {
  const { header, body = '', buttons = [] } = templateParts(components) ?? {}
  const isText = header?.format === 'TEXT'
  const [name] = header && !isText && headerMedia(header.url).isvariable ? variablesIn(header.url) : []
  return {
    header: isText ? variablesIn(header.text) : [],
    body: variablesIn(body),
    ...(name && { file: { format: header!.format as MediaFormat, name } }),
    buttons: buttons.map(({ Text }) => Text),
  }
}

/** Why a template can't go out. */
export type SendingFault =
  'numberUnbound' | 'templateDeleted' | 'templateUnapproved' | 'templateKind' | 'valueMissing'

/** Codes are made for whoever asks for one, and some of the provider's templates hold what no sending can fill in. */
function canBeFilled({ category, components }: Pick<WhatsAppTemplate, 'category' | 'components'>): boolean {
  const parts = templateParts(components)
  return (
    category !== 'AUTHENTICATION' &&
    parts !== undefined &&
    !parts.code &&
    !variablesIn(parts.footer + JSON.stringify(parts.buttons)).length
  )
}

/** The first reason why a template can't go out from a bound number; its `values` are judged where they are given. */
export function sendingFault(
  template: Omit<WhatsAppTemplate, 'id' | 'name' | 'code' | 'reason' | 'example' | 'other'>,
  sender: Pick<WhatsAppSender, 'openappid'> | undefined,
  values?: TemplateExample,
): SendingFault | undefined {
  if (sender?.openappid !== template.openappid) return 'numberUnbound'
  if (template.deleted) return 'templateDeleted'
  if (reviewOf(template.status) !== 'pass') return 'templateUnapproved'
  if (!canBeFilled(template)) return 'templateKind'
  if (!values) return undefined
  const { header, body, file } = askedBy(template.components)
  const asked = [...header, ...body, ...(file ? [file.name] : [])]
  return asked.every((name) => values[name]?.trim()) ? undefined : 'valueMissing'
}
