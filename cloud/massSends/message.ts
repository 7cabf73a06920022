/*
 * Turns a template and the values of one sending into a chat message. The check for missing values
 * stands apart from the building, so a caller has to run it first, as the delivery does. The built
 * message also carries the components, values and replies, from which later button presses are
 * answered.
 */
import { contentType } from '@/contract/enums'
import { askedBy, type ButtonReply } from '@/contract/massSends'
import type { MessageExtra } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import {
  fillVariables,
  headerMedia,
  templateParts,
  type TemplateExample,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import type { Said } from '../chat/acts/say'

/** A template with all that one sending gives it. */
export interface FilledTemplate {
  template: Pick<WhatsAppTemplate, 'components' | 'name'>
  values: TemplateExample
  replies: ButtonReply[]
}

export function isFilled({ template: { components }, values }: FilledTemplate): boolean {
  const { header, body, file } = askedBy(components)
  // A value of spaces alone counts as missing. A template that asks for nothing passes, as every()
  // holds for an empty list.
  return [...header, ...body, ...(file ? [file.name] : [])].every((name) => values[name]?.trim())
}

/** How the message stands in the conversation: agents read what the customer got as one text, with its buttons. */
export function messageOf({ template: { components, name }, values, replies }: FilledTemplate): Said {
  const { header, body = '', footer = '', buttons = [] } = templateParts(components) ?? {}
  // Values go in before the conversion, so they are converted like the text around them. Line
  // breaks follow last, since their tags must stay tags.
  const markup = (text: string) => plainAsMarkup(fillVariables(text, values)).replaceAll('\n', '<br>')
  const picture = header?.format === 'IMAGE' ? headerMedia(header.url, values).url : ''
  // Decoding first keeps an encoded address from being encoded twice: "%20" would otherwise become
  // "%2520". Empty lines are filtered out below and leave no blank breaks.
  const lines = [
    /^https?:/i.test(picture) ? `<img src="${encodeURI(decodeURI(picture))}">` : '',
    header?.text ? `<b>${markup(header.text)}</b>` : '',
    markup(body || name),
    markup(footer),
  ]
  // A button's id is its place, from 0. Replies are looked up by place too, so the order must
  // stay.
  const extra: MessageExtra = {
    buttons: buttons.map(({ Text }, id) => ({ id, title: Text, style_type: 0, style_color: '' })),
    template: { components, values, replies },
  }
  // Extra is JSON text within JSON, so readers parse twice.
  const content = { content: lines.filter(Boolean).join('<br>'), extra: JSON.stringify(extra) }
  return { contenttype: contentType.txt, content: JSON.stringify(content) }
}
