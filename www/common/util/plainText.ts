import { LINE_BEHIND } from '@/contract/plainAsMarkup'
import { splitAfterTags } from '@/contract/text/splitAfterTags'
import { cleanMarkup } from '../markup/cleanMarkup'
import { escapeHtmlEntities } from './markup'

type Markup = string | null | undefined

function removeTags(markup: string, tag: RegExp): string {
  const [tags, text] = splitAfterTags(markup)
  return tags.replace(tag, '') + text
}

/** One line of text for a list, ready to stand in markup. */
export function clearHtmlTag(markup: Markup): string {
  return removeTags(markup ?? '', /<[^>]*>/g)
    .replace(/(?<!\|)\|*\n/g, '')
    .replace(/&nbsp;/gi, ' ')
    .trim()
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
}

const references: [pattern: RegExp, character: string][] = [
  [/&quot;|&#34;/g, '"'],
  [/&amp;|&#38;/g, '&'],
  [/&lt;|&#60;/g, '<'],
  [/&gt;|&#62;/g, '>'],
  [/&nbsp;|&#160;/g, ' '],
  [/&iexcl;|&#161;/g, '¡'],
  [/&cent;|&#162;/g, '¢'],
  [/&pound;|&#163;/g, '£'],
  [/&copy;|&#169;/g, '©'],
]

/** The text of markup for an input box; it never holds "<" or ">". */
export function htmlToTxt(markup: Markup): string {
  let text = removeTags((markup ?? '').replace(/<script.*?<\/script>/g, ''), /<.[^>]*>/g)
    .replace(/[\r\n]\s+/g, '')
    .replaceAll('-->', '')
    .replace(/<!--.*/g, '')
  for (const [pattern, character] of references) text = text.replace(pattern, character)
  return text.replace(/&#\d+;|[<>]|\r\n/g, '')
}

const LINE_END = /<br\s*\/?>|<\/(?:p|div|li|h[1-6])>(?!$)/gi

/** The same markup with a line break between its lines, for what keeps only the text. */
export const breakLines = (markup: string): string =>
  markup.replace(LINE_BEHIND, '$&\n').replace(LINE_END, '\n')

/** All text of the markup; nothing in it is loaded or run. */
export function htmlToPlain(markup: Markup): string {
  return new DOMParser().parseFromString(markup ?? '', 'text/html').body.textContent
}

/** Text and pictures of the web; a picture keeps nothing but its address. */
export function clearHtmlExceptImg(markup: Markup): string {
  return cleanMarkup(escapeHtmlEntities(markup ?? ''), 'pictures').replaceAll('<img>', '')
}

export function removeEmptyTag(markup: Markup): string {
  return ['<div><br></div>', '<br/>', '&nbsp;'].reduce(
    (text, empty) => text.replace(new RegExp(`^(?:${empty})+|(?:${empty})+$`, 'gim'), ''),
    markup ?? '',
  )
}

const wordProcessorMarks: [pattern: RegExp, replacement: string][] = [
  [/[\r\n]|\s*class=(?:"Mso[^"]*"|'Mso[^']*'|Mso[^\s>]*)/gi, ''],
  [/<!--[^]*?-->/g, ''],
  [/<\/?(?:meta|link|span|\?xml:|st1:|o:|font)[^>]*>/gi, ''],
  [/<(style|script|applet|embed|noframes|noscript)\b[^]*?\/\1[^>]*>/gi, ''],
  [/\s*(?:style|start)="[^"]*"/gi, ''],
  [/^\s*<p\b[^>]*>(?:\s|&nbsp;)*<\/p>/i, ''],
  [/<(p|h[1-6])\b[^>]*>([^]*?)<\/\1>/gi, '<br/>$2'],
  [/<div><br><\/div>/gi, '<br/>'],
  [/<div\b[^>]*>([^]*?)<\/div>/gi, '<br/>$1'],
  [/<(?!img\b|br\b)[^>]*>/gi, ''],
  [/<br\b[^>]*>/gi, '<br/>'],
  [/^\s*<br\/>/, ''],
]

/** Reduces what a word processor puts on the clipboard to text, line breaks and pictures. */
export function cleanPastedHTML(markup: string): string {
  return wordProcessorMarks.reduce(
    (text, [pattern, replacement]) => text.replace(pattern, replacement),
    markup,
  )
}
