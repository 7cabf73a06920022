import { contentType } from '@/contract/enums'
import type { ButtonReply } from '@/contract/massSends'
import type { MessageExtra } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import {
  fillVariables,
  headerMedia,
  readStored,
  templateParts,
  type TemplateExample,
  type TemplateOther,
  type TemplateParts,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import type { Said } from '@/cloud/conversations/chat/acts/say'

/** A template with all that one sending gives it. */
export interface FilledTemplate {
  template: Pick<WhatsAppTemplate, 'components' | 'name' | 'other'>
  values: TemplateExample
  /** Of the sending's own file. */
  filename?: string
  replies: ButtonReply[]
}

/** That of the template's own file. */
const fileNameIn = (other: string): string => readStored<TemplateOther>(other, {}).filename ?? ''

/** The file above the text, as markup: a picture shows, any other opens by its name. */
function fileMarkup(header: TemplateParts['header'], values: TemplateExample, filename: string): string {
  const { url, name } = headerMedia(header?.url ?? '', values)
  if (!/^https?:/i.test(url)) return ''
  const address = url.replace(/["<>\s]/g, encodeURIComponent)
  return header?.format === 'IMAGE'
    ? `<img src="${address}">`
    : `<a href="${address}">${plainAsMarkup(filename || name)}</a>`
}

/** How the message stands in the conversation: agents read what the customer got as one text, with its buttons. */
export function messageOf({ template, values, filename: given, replies }: FilledTemplate): Said {
  const { components, name, other } = template
  const { header, body = '', footer = '', buttons = [] } = templateParts(components) ?? {}
  const filename = given ?? fileNameIn(other)
  const markup = (text: string) => plainAsMarkup(fillVariables(text, values)).replaceAll('\n', '<br>')
  const lines = [
    fileMarkup(header, values, filename),
    header?.text ? `<b>${markup(header.text)}</b>` : '',
    markup(body || name),
    markup(footer),
  ]
  const extra: MessageExtra = {
    buttons: buttons.map(({ Text }, id) => ({ id, title: Text, style_type: 0, style_color: '' })),
    template: { components, values, filename, replies },
  }
  const content = { content: lines.filter(Boolean).join('<br>'), extra: JSON.stringify(extra) }
  return { contenttype: contentType.txt, content: JSON.stringify(content) }
}
