import { contentType, msgType } from '@/contract/enums'

/** The types of messages that lists show as the last one of a conversation. */
export const shownInLists: readonly number[] = [
  msgType.visitormsg,
  msgType.collectmsg,
  msgType.operatormsg,
  msgType.autoreply,
  msgType.robotmsg,
  msgType.keywordmsg,
  msgType.robottransfermsg,
]

const markers: Partial<Record<number, string>> = {
  [contentType.img]: '[IMG]',
  [contentType.file]: '[FILE]',
  [contentType.imgtxt]: '[IMGTXT]',
  [contentType.voice]: '[VOICE]',
  [contentType.video]: '[VIDEO]',
  [contentType.imgtxtlink]: '[IMGTXTLINK]',
  [contentType.location]: '[LOCATION]',
  [contentType.appcard]: '[APPCARD]',
  [contentType.template]: '[TEMPLATE]',
  [contentType.form]: '[FORM]',
  [contentType.txtlist]: '[TXTLIST]',
  [contentType.leaveform]: '[LEAVEFORM]',
  [contentType.dymsgcard]: '[CARD]',
  [contentType.xhsmsgtool]: '[CARD]',
  [contentType.xhscommentmsg]: '[COMMENT]',
  [contentType.kscard]: '[CARD]',
}

const LONGEST = 200

/** A message as lists show it: the text, or a marker that each window puts into its own language. */
export function digestOf(type: number, content: string): string {
  const marker = markers[type]
  if (marker) return marker
  const { content: text } = JSON.parse(content) as { content?: unknown }
  if (typeof text !== 'string') return ''
  // The cut may go through a tag.
  const start = text.length > LONGEST ? text.slice(0, LONGEST).replace(/<\w[^<>]*$/, '') : text
  // Lists have one line, in which the words of two lines must not become one.
  return start.replace(/<br ?\/?>|\n/gi, ' ')
}
