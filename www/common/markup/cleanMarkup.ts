import DOMPurify, { type Config } from 'dompurify'
import { htmlEncode } from '@/contract/text/htmlEncode'
import { linesOf } from '@/contract/text/markupWords'

const text = ['a', 'b', 'br', 'code', 'del', 'em', 'font', 'i', 'ins', 'mark', 's', 'small', 'span', 'strong']
const blocks = ['blockquote', 'div', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'hr', 'li', 'ol', 'p', 'pre', 'ul']
const table = ['table', 'tbody', 'td', 'tfoot', 'th', 'thead', 'tr']

/** An event name that `removeIllegalTag` has cut off its "on": it stays in the tag, where it does nothing. */
const isBrokenHandler = (name: string) => name === 'on' || name === 'begin' || `on${name}` in window

const allowed = {
  /** What an agent, a robot or the company writes to be read. */
  message: {
    ALLOWED_TAGS: [...text, ...blocks, ...table, 'img', 'sub', 'sup', 'u'],
    ALLOWED_ATTR: [
      'align',
      'alt',
      'color',
      'colspan',
      'data-href',
      'height',
      'href',
      'rowspan',
      'size',
      'src',
      'start',
      'style',
      'target',
      'title',
      'width',
    ],
    ADD_ATTR: isBrokenHandler,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  },
  /** The text of a question or a notice: line breaks, emphasis and links to the web. */
  dialog: {
    ALLOWED_TAGS: ['a', 'b', 'br', 'em', 'i', 'span', 'strong'],
    ALLOWED_ATTR: ['href', 'style', 'target'],
    ADD_URI_SAFE_ATTR: ['target'],
    ALLOWED_URI_REGEXP: /^https?:/i,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  },
  /** Pictures from the web and plain text, nothing else. */
  pictures: {
    ALLOWED_TAGS: ['img'],
    ALLOWED_ATTR: ['src'],
    ALLOWED_URI_REGEXP: /^https?:/i,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  },
  /** The text of an automatic reply: lines and links, which WeChat has schemes of its own for. */
  reply: {
    ALLOWED_TAGS: ['a', 'br', 'div', 'p'],
    ALLOWED_ATTR: ['data-miniprogram-appid', 'data-miniprogram-path', 'href'],
    ALLOWED_URI_REGEXP: /^(?:(?:https?|mailto|tel|weixin):|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  },
  /** What an editor holds on its way to a platform, whose links have schemes of their own. */
  editor: {
    ADD_ATTR: ['target'],
    ALLOW_UNKNOWN_PROTOCOLS: true,
    // Cards of WeChat's own editor.
    CUSTOM_ELEMENT_HANDLING: { tagNameCheck: /^mp-[a-z-]+$/ },
  },
} satisfies Record<string, Config>

/** Looks that can't cover or move anything outside their own text. */
const harmlessStyle =
  /^\s*(?:background-color|color|font-(?:family|size|style|weight)|line-height|text-(?:align|decoration))\s*:/i

const readers = DOMPurify(window)
readers.addHook('uponSanitizeAttribute', (_, attribute) => {
  if (attribute.attrName === 'target') attribute.attrValue = '_blank'
  if (attribute.attrName !== 'style') return
  attribute.attrValue = attribute.attrValue
    .split(';')
    .filter((rule) => harmlessStyle.test(rule))
    .join(';')
  attribute.keepAttr = attribute.attrValue !== ''
})

/** Far more than a long answer with a table has. Tens of thousands, one within the other, take seconds to draw. */
const MOST_TAGS = 2_000

/** Its words alone, in their lines. */
const plainOf = (markup: string) =>
  `<span style="white-space: pre-line">${htmlEncode(linesOf(markup))}</span>`

/** The only way for markup into a page: what isn't allowed in that place is dropped, its text stays. */
export function cleanMarkup(markup: string, place: keyof typeof allowed = 'message'): string {
  // Most texts hold no tag, and the sanitizer begins each time by reading all its rules.
  if (!markup.includes('<')) return markup
  if (place === 'editor') return DOMPurify.sanitize(markup, allowed.editor)
  if (place === 'message' && (markup.match(/<[a-z]/gi)?.length ?? 0) > MOST_TAGS) return plainOf(markup)
  return readers.sanitize(markup, allowed[place]).replace(/(<[^>]*) on="" /g, '$1 on ')
}
