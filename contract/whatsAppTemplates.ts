import type { Flag } from './sharedConfig'
import { decoded } from './text/markupWords'
import type { WhatsAppSender } from './whatsApp'
import type { TemplateButton, TemplateComponent } from './whatsAppTemplateRequests'

export type { TemplateButton, TemplateComponent }

/** A message that the provider has to approve before it may go out unasked. Its three records are JSON texts. */
export interface WhatsAppTemplate {
  id: number
  name: string
  /** The provider's own name for it. */
  code: string
  openappid: string
  category: string
  language: string
  /** The service's word for its review, or the provider's: see `reviewOf`. */
  status: string
  /** Why it failed. */
  reason: string
  components: string
  example: string
  other: string
  /** No list shows it any more. */
  deleted?: Flag
}

export const templateCategories = ['MARKETING', 'UTILITY', 'AUTHENTICATION'] as const
export type TemplateCategory = (typeof templateCategories)[number]

export const templateLanguages = [
  'zh_CN',
  'zh_HK',
  'zh_TW',
  'en',
  'en_US',
  'ja',
  'ko',
  'fil',
  'ms',
  'vi',
  'es',
  'es_MX',
  'pt_BR',
  'id',
  'ru',
] as const

export type HeaderFormat = 'TEXT' | MediaFormat
export type MediaFormat = 'IMAGE' | 'VIDEO' | 'DOCUMENT'

/** The provider has more formats than the company can write: they show as files. */
const mediaFormatOf = (format: string): MediaFormat =>
  format === 'IMAGE' || format === 'VIDEO' ? format : 'DOCUMENT'

/** The service's words for the states of a review, with all that mean the same. */
const reviews = {
  pass: ['pass', 'APPROVED'],
  auditing: ['auditing', 'PENDING'],
  fail: ['fail', 'REJECTED', 'sendFail'],
  unaudit: ['unaudit', 'PAUSED'],
}
export type Review = keyof typeof reviews
export const reviewStates = Object.keys(reviews) as Review[]

export const wordsFor = (review: Review): readonly string[] => reviews[review]
export const reviewOf = (status: string): Review | undefined =>
  reviewStates.find((review) => reviews[review].includes(status))

export const templateLimits = {
  name: 30,
  header: 60,
  footer: 60,
  sample: 100,
  buttonText: 30,
  link: 100,
  phone: 15,
  bodyVariables: 9,
  buttons: 10,
  replies: 10,
  links: 2,
  calls: 1,
  /** Minutes until a code expires. */
  expiry: 60,
} as const

/** Sample values by the names of variables. */
export type TemplateExample = Record<string, string>

export interface TemplateOther {
  /** The number for which it was written. */
  auth?: WhatsAppSender
  /** The name of the header's file, as people know it. */
  filename?: string
}

export interface TemplatePage {
  list: WhatsAppTemplate[]
  count: number
  wabas?: Pick<WhatsAppSender, 'openappid' | 'appname'>[]
}

/**
 * The text of a header or body, which is kept as markup. Line breaks and blocks are its only tags: whatever else looks
 * like one, be it from the provider, is text.
 */
export function templateText(markup = ''): string {
  return decoded(
    markup
      .replace(/<br\b[^>]*>(?=<\/(?:div|p)>)/gi, '')
      .replace(/<br\b[^>]*>/gi, '\n')
      .replace(/^<(?:div|p)\b[^>]*>/i, '')
      .replace(/<\/(?:div|p)>(?!\n|$|<(?:div|p)\b|<\/(?:div|p)>)/gi, '\n')
      .replace(/<(?:div|p)\b[^>]*>/gi, '\n')
      .replace(/<\/(?:div|p)>/gi, ''),
  )
}

/** The markup in which a typed text is kept. */
export const templateMarkup = (text: string): string =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replace(/\r\n|\r|\n/g, '<br>')

/** Splits a text at its variables: those stand at the odd places, as "$(name1)". */
export const splitAtVariables = (text: string): string[] => text.split(/(\$\([^)]*\))/)

/** The names of the variables in a text, in their order, repeats included. */
export const variablesIn = (text: string): string[] =>
  [...text.matchAll(/\$\(([^)]+)\)/g)].map(([, name]) => name!)

/** A text with the values of its variables; one without a value stays as it is. */
export const fillVariables = (text: string, values: TemplateExample): string =>
  text.replace(/\$\(([^)]+)\)/g, (variable, name: string) => values[name] || variable)

interface HeaderMedia {
  /** It is a file, be it the same for all or one for each sending. */
  isurl: boolean
  /** Every sending brings its own file. */
  isvariable: boolean
  /** The file, or the sample of a variable one; it may be missing. */
  url: string
  name: string
}

/** The name of the file behind a web address; nothing for any other text. */
export function fileNameOf(address: string): string {
  try {
    return new URL(address).pathname.split('/').pop() ?? ''
  } catch {
    return ''
  }
}

/** What the address of a media header stands for. */
export function headerMedia(address: string, example: TemplateExample = {}): HeaderMedia {
  if (/^https?:\/\/[^\s/]/i.test(address))
    return { isurl: true, isvariable: false, url: address, name: fileNameOf(address) }
  const [, variable] = /^\$\(([^)]+)\)$/.exec(address) ?? []
  if (!variable) return { isurl: false, isvariable: false, url: address, name: address }
  const url = example[variable] ?? ''
  return { isurl: true, isvariable: true, url, name: fileNameOf(url) }
}

/** The components of a template by what they are. */
export interface TemplateParts {
  header?: { format: HeaderFormat; text: string; url: string }
  /** As plain text with line breaks, like that of the header. */
  body: string
  /** Its provider writes the text around a code; `tip` warns of telling it to others. */
  code?: { tip: boolean; minutes?: number }
  footer: string
  buttons: TemplateButton[]
}

/** A stored JSON text; what can't be read counts as missing. */
export function readStored<Value>(stored: string | undefined, missing: Value): Value {
  try {
    return (JSON.parse(stored ?? '') as Value | null) ?? missing
  } catch {
    return missing
  }
}

/** Reads a list of components, from the provider too; nothing when it is none. */
export function templateParts(components: string | readonly TemplateComponent[]): TemplateParts | undefined {
  const isMissing = components === 'null'
  const list = typeof components === 'string' ? readStored<unknown>(components, isMissing && []) : components
  if (!Array.isArray(list) || list.some((component) => !component)) return undefined
  const parts: TemplateParts = { body: '', footer: '', buttons: [] }
  for (const component of list as TemplateComponent[]) {
    switch (component.Type) {
      case 'HEADER':
        parts.header =
          component.Format === 'TEXT'
            ? { format: 'TEXT', text: templateText(component.Text), url: '' }
            : { format: mediaFormatOf(component.Format), text: '', url: component.Url ?? '' }
        break
      case 'BODY':
        parts.body = templateText(component.Text)
        if (component.AddSecretRecommendation !== undefined)
          parts.code = { ...parts.code, tip: component.AddSecretRecommendation }
        break
      case 'FOOTER':
        parts.footer = component.Text ?? ''
        if (component.CodeExpirationMinutes)
          parts.code = { tip: true, ...parts.code, minutes: component.CodeExpirationMinutes }
        break
      case 'BUTTONS':
        parts.buttons = component.Buttons ?? []
    }
  }
  return parts
}

/** Why a template isn't taken. */
export type TemplateFault = 'name' | 'nameTaken' | 'header' | 'bareLine' | 'inReview'

/**
 * The first rule of the provider that a template breaks; pages ask before they send it, the service asks again. The name
 * counts for new ones alone: that of one from the provider may be older than the rule.
 */
export function templateFault(
  components: readonly TemplateComponent[],
  name?: string,
): TemplateFault | undefined {
  if (name !== undefined && !new RegExp(`^[0-9a-z_]{1,${templateLimits.name}}$`).test(name)) return 'name'
  const { header: head, body } = templateParts(components)!
  if ([...(head?.text ?? '')].length > templateLimits.header) return 'header'
  const isBare = (line: string) => variablesIn(line).length > 0 && !line.replace(/\$\([^)]+\)/g, '').trim()
  return body.split('\n').some(isBare) ? 'bareLine' : undefined
}
