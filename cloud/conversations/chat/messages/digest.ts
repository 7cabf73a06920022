import { contentType } from '@/contract/enums'
import { fromCompany, fromVisitor } from '@/contract/messageSides'
import { listedMarkup, plainAsMarkup } from '@/contract/plainAsMarkup'

/** The types of messages that lists show as the last one of a conversation. */
export const shownInLists: readonly number[] = [...fromVisitor, ...fromCompany]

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

/** The cut may go through a tag or a reference. */
const startOf = (markup: string) =>
  markup.length > LONGEST ? markup.slice(0, LONGEST).replace(/(?:<[a-z/!][^<>]*|&#?\w*)$/i, '') : markup

/**
 * A message as lists show it: the text as markup, or a marker that each window puts into its own language. `isPlain`
 * where a visitor wrote it: all others are kept as markup.
 */
export function digestOf(type: number, content: string, isPlain = false): string {
  const marker = markers[type]
  if (marker && type !== contentType.xhscommentmsg) return marker
  const { content: text } = JSON.parse(content) as { content?: unknown }
  if (typeof text !== 'string') return ''
  if (marker) return `${marker} ${listedMarkup(plainAsMarkup(text.slice(0, LONGEST)))}`
  const markup = isPlain ? plainAsMarkup(text.slice(0, LONGEST)) : startOf(text)
  return listedMarkup(markup)
}
