import type { WhatsAppSender } from '@/contract/whatsApp'
import {
  headerMedia,
  readStored,
  templateLimits,
  templateMarkup,
  templateParts,
  variablesIn,
  type HeaderFormat,
  type TemplateButton,
  type TemplateCategory,
  type TemplateComponent,
  type TemplateExample,
  type TemplateOther,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'

const { getLngStr } = WhatsApp_MultiLang

export const CODE_MINUTES = 5
/** Where each sending brings its own file, its address is this variable. */
const FILE_VARIABLE = 'url'

export type ButtonKind = TemplateButton['Type']

export interface ButtonDraft {
  kind: ButtonKind
  text: string
  /** The address of a link, or the number to call. */
  value: string
}

/** A template as its editor holds it: texts without markup, all kinds of header side by side. */
export interface TemplateDraft {
  /** 0 for a new one. */
  id: number
  name: string
  category: TemplateCategory
  sender: WhatsAppSender | undefined
  language: string
  format: HeaderFormat | 'NONE'
  header: string
  /** The header's file, or a sample of it. */
  file: { url: string; displayname: string } | undefined
  /** The same file goes out with every message. */
  sendsFile: boolean
  body: string
  footer: string
  /** By the names of the variables in header and body. */
  samples: TemplateExample
  actions: ButtonDraft[]
  replies: ButtonDraft[]
  /** For codes: whether it warns of telling them to others, and after how many minutes they expire. */
  tip: boolean
  expires: boolean
  minutes: number
}

const buttonTexts = {
  PHONE_NUMBER: 'whatsapp_11',
  URL: 'template_18',
  COPY_CODE: 'template_42',
  QUICK_REPLY: 'template_20',
} as const satisfies Record<ButtonKind, string>

export const newButton = (kind: ButtonKind, number: number | '' = ''): ButtonDraft => ({
  kind,
  text: getLngStr(buttonTexts[kind]) + number,
  value: '',
})

export const isForCodes = ({ category }: Pick<TemplateDraft, 'category'>): boolean =>
  category === 'AUTHENTICATION'

export const newDraft = (category: TemplateCategory = 'MARKETING'): TemplateDraft => ({
  id: 0,
  name: '',
  category,
  sender: undefined,
  language: 'zh_CN',
  format: 'NONE',
  header: '',
  file: undefined,
  sendsFile: true,
  body: '',
  footer: '',
  samples: {},
  actions: isForCodes({ category }) ? [newButton('COPY_CODE')] : [],
  replies: [],
  tip: true,
  expires: false,
  minutes: CODE_MINUTES,
})

const draftOfButton = (button: TemplateButton): ButtonDraft => ({
  kind: button.Type,
  text: button.Text,
  value: button.Type === 'URL' ? button.Url : button.Type === 'PHONE_NUMBER' ? button.PhoneNumber : '',
})

/** A stored template; what can't be read of it is as empty as in a new one. */
export function draftOf(template: WhatsAppTemplate): TemplateDraft {
  const { id, name, language } = template
  const draft = newDraft(template.category as TemplateCategory)
  const { header, body, footer, buttons, code } = templateParts(template.components) ?? templateParts([])!
  const { auth, filename } = readStored<TemplateOther>(template.other, {})
  const samples = readStored<TemplateExample>(template.example, {})
  const media = headerMedia(header?.url ?? '', samples)
  const known = buttons.filter(({ Type }) => Type in buttonTexts).map(draftOfButton)
  const actions = known.filter(({ kind }) => kind !== 'QUICK_REPLY')
  return {
    ...draft,
    id,
    name,
    language,
    sender: auth,
    body,
    footer,
    samples,
    format: header?.format ?? 'NONE',
    header: header?.text ?? '',
    file: media.url ? { url: media.url, displayname: filename || media.name } : undefined,
    sendsFile: !media.isvariable,
    // Templates for codes can't do without their one button, and nothing else could add it.
    actions: isForCodes(draft) ? (actions[0] ? [actions[0]] : draft.actions) : actions,
    replies: known.filter(({ kind }) => kind === 'QUICK_REPLY'),
    tip: code?.tip ?? true,
    expires: code?.minutes !== undefined,
    minutes: code?.minutes ?? CODE_MINUTES,
  }
}

/** The variable that an agent adds to a body next, nothing when it has enough. */
export function nextVariable(body: string): string | undefined {
  const names = variablesIn(body)
  const { bodyVariables } = templateLimits
  if (names.length >= bodyVariables) return undefined
  return Array.from({ length: bodyVariables }, (_, at) => `name${at + 1}`).find(
    (name) => !names.includes(name),
  )
}

function headerComponent({ format, header, file, sendsFile }: TemplateDraft): TemplateComponent[] {
  if (format === 'NONE') return []
  if (format !== 'TEXT') {
    return [{ Type: 'HEADER', Format: format, Url: sendsFile ? (file?.url ?? '') : `$(${FILE_VARIABLE})` }]
  }
  const text = header.trim()
  return text ? [{ Type: 'HEADER', Format: format, Text: templateMarkup(text) }] : []
}

function buttonOf({ kind, text, value }: ButtonDraft): TemplateButton {
  const Text = text.trim()
  if (kind === 'URL') return { Type: kind, Text, Url: value.trim(), UrlType: 'static' }
  if (kind === 'PHONE_NUMBER') return { Type: kind, Text, PhoneNumber: value.trim() }
  return { Type: kind, Text }
}

/** What a draft says as it stands, be it whole or not. */
export function componentsOf(draft: TemplateDraft): TemplateComponent[] {
  const { body, footer, tip, expires, minutes } = draft
  const buttons = [...draft.actions, ...draft.replies].map(buttonOf)
  const after: TemplateComponent[] = buttons.length ? [{ Type: 'BUTTONS', Buttons: buttons }] : []
  if (isForCodes(draft)) {
    const expiry = { Type: 'FOOTER' as const, CodeExpirationMinutes: Math.trunc(minutes) || CODE_MINUTES }
    return [{ Type: 'BODY', AddSecretRecommendation: tip }, ...(expires ? [expiry] : []), ...after]
  }
  const text = footer.trim()
  return [
    ...headerComponent(draft),
    { Type: 'BODY', Text: templateMarkup(body.trim()) },
    ...(text ? [{ Type: 'FOOTER' as const, Text: text }] : []),
    ...after,
  ]
}

/** The samples of the variables that a draft holds. */
export function exampleOf(draft: TemplateDraft): TemplateExample {
  if (isForCodes(draft)) return {}
  const { format, header, body, file, sendsFile, samples } = draft
  const names = variablesIn(`${format === 'TEXT' ? header : ''}${body}`)
  const example = Object.fromEntries(names.map((name) => [name, (samples[name] ?? '').trim()]))
  const hasFile = format !== 'NONE' && format !== 'TEXT' && !sendsFile && file
  return hasFile ? { ...example, [FILE_VARIABLE]: file.url } : example
}

export const otherOf = ({ sender, format, file }: TemplateDraft): TemplateOther => ({
  auth: sender,
  ...(format !== 'NONE' && format !== 'TEXT' && file && { filename: file.displayname }),
})
