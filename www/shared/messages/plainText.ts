import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { escapeHtmlEntities } from '@/www/common/util/markup'
import { breakLines, htmlToPlain } from '@/www/common/util/plainText'
import { readMessage } from './readMessage'
import { isVisitors } from './side'

/** The words of markup as they are read, each line on its own. */
export const wordsOf = (markup: string): string => htmlToPlain(breakLines(escapeHtmlEntities(markup)))

/** What a text message says now, without markup: visitors' texts have none, whatever they look like. */
export function textOf(message: Message): string {
  const { content, extra } = readMessage(message)
  const text = String(content.content ?? '')
  return isVisitors(message) ? text : wordsOf(extra.edited_content || text)
}

const names = new Map([
  [contentType.img, 'string36'],
  [contentType.file, 'string37'],
  [contentType.voice, 'string39'],
  [contentType.video, 'string43'],
] as const)

/** A message as it is quoted. */
export function quoteOf(message: Message): string {
  if (message.contenttype === contentType.txt) return textOf(message)
  const name = names.get(message.contenttype as 1)
  return name ? Main_MultiLang.getLngStr(name) : 'unknown'
}
