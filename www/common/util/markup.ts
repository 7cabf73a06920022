import { address, linkTo } from '@/contract/text/links'
import { splitAfterTags } from '@/contract/text/splitAfterTags'
import { cleanMarkup } from '../markup/cleanMarkup'
import { isEmpty } from './values'

export { htmlEncode } from '@/contract/text/htmlEncode'

type Text = string | null | undefined

export function formatBR(text: Text): string {
  return (text ?? '').replace(/\r\n|\r|\n/g, '<br>')
}

const tag = String.raw`<\/?[a-z][^>]*>`
const outsideLinks = new RegExp(String.raw`<a\b[^]*?<\/a\s*>|${tag}|(${address})`, 'gi')
const outsideTags = new RegExp(`${tag}|(${address})`, 'gi')
const anywhere = new RegExp(`(${address})`, 'gi')

/** Makes links of the addresses in markup, but for those inside a link or a tag. */
export function replaceUrlToLink(markup: Text): string {
  const [tags, text] = splitAfterTags(markup ?? '')
  const linksEnd = /^[^]*<\/a\s*>/i.exec(tags)?.[0].length ?? 0
  const link = (found: string, plain?: string) => (plain ? linkTo(plain) : found)
  return (
    tags.slice(0, linksEnd).replace(outsideLinks, link) +
    tags.slice(linksEnd).replace(outsideTags, link) +
    text.replace(anywhere, link)
  )
}

/** Escapes each "&" and "<" that begins no reference and no tag, so that the text around it isn't lost. */
export function escapeHtmlEntities(markup: string): string {
  const [tags, text] = splitAfterTags(markup)
  return (tags.replace(/<(?![a-z/!])/gi, '&lt;') + text.replaceAll('<', '&lt;')).replace(
    /&(?!(?:[a-z][a-z\d]*|#\d+|#x[\da-f]+);)/gi,
    '&amp;',
  )
}

const elements = /<(iframe|embed|meta|marquee|script|style|input|audio|video|svg)/gi
const handlers =
  /(?<!\s)\s*on(loadstart|start|resize|error|load|click|dblclick|focus|mouseenter|mouseover|mousemove|animationend|canplaythrough|begin|toggle)\s*=/gi
const calls: [pattern: RegExp, broken: string][] = [
  [/(?<!\s)\s*alert\(/gi, ' a lert('],
  [/(?<!\s)\s*atob\(/gi, ' a tob('],
  [/(?<!\s)\s*window\.open\(/gi, ' w indow.open('],
  [/\.fromCharCode\(/gi, '.f romCharCode('],
  [/(?<!\s)\s*createElement\(/gi, ' createElement ('],
  [/(?<!\s)\s*appendChild\(/gi, ' appendChild ('],
]

const breakHandler = (_: string, event: string) => ` on ${event.toLowerCase()}=`

/** Makes markup harmless before it is shown. What could act shows as text, broken, or is dropped. */
export function removeIllegalTag(markup: Text): string {
  if (isEmpty(markup)) return ''
  let result = escapeHtmlEntities(markup)
    .replace(elements, (_, name: string) => `&lt;${name.toLowerCase()}`)
    .replace(handlers, breakHandler)
  for (const [pattern, broken] of calls) result = result.replace(pattern, broken)
  result = result.replace(/<[a-z][^>]*>/gi, (tag) => tag.replace(/(?<=["'\s])on([a-z]+)\s*=/gi, breakHandler))
  return cleanMarkup(result)
}

/** The markup of an agent's or a robot's text message; a visitor's raw text goes through `textToMarkup`. */
export function formatTxtMsg(text: Text): string {
  return removeIllegalTag(replaceUrlToLink(formatBR(text)))
}

/** Makes links of bare addresses such as "example.com" in a text without pictures. */
export function urlToLink(text: string): string {
  if (/<img/i.test(text)) return text
  return text.replace(/[-\w+&@#/%?=~|!:,.]+/g, (run) => {
    const found = run.replace(/(?<![?!:,.])[?!:,.]+$/, '')
    if (!/\.[a-z-]{2,62}/i.test(found) || found.lastIndexOf('@') > 0) return run
    const target = /^(?:https?|ftp):\/\//i.test(found) ? found : `http://${found}`
    return `<a href="${target}" target="_blank">${found}</a>${run.slice(found.length)}`
  })
}
