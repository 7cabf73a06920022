import { encodeKept } from '@/contract/text/htmlEncode'

/** Makes a value safe that comes from markup, where "&amp;" already stands for "&". */
const encodeValue = (value: string) => encodeKept(value).replace(/&amp;(?=#?\w+;)/g, '&')

const kept = new Set(
  `a abbr article aside b big blockquote br caption cite code col colgroup dd del div dl dt em figcaption figure font
   h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s section small span strike strong sub sup table tbody td tfoot th
   thead tr u ul video audio source`.split(/\s+/),
)

/** What stands between their tags is nothing to read. */
const silent =
  /^(?:script|style|iframe|noscript|noembed|noframes|template|title|textarea|xmp|svg|math|object|select)$/

const looks = new Set(['style', 'align', 'color', 'colspan', 'rowspan', 'start', 'alt', 'controls', 'poster'])
const fromWeb = /^(?:https?:)?\/\//i
const picture = /^(?:(?:https?:)?\/\/|data:image\/(?:png|jpe?g|gif|webp);)/i

/** One attribute and the value behind it; a value in quotation marks is found by its end. */
const attribute = /[\s/]*([^\s/>=]+)(?:\s*=\s*(?:(["'])|([^\s>"'][^\s>]*)))?/y

/** Reads a tag from behind its name on; nothing for one that never ends, which browsers drop with all that follows. */
function readTag(markup: string, from: number): { attributes: Map<string, string>; end: number } | undefined {
  const attributes = new Map<string, string>()
  let at = from
  for (;;) {
    attribute.lastIndex = at
    const found = attribute.exec(markup)
    if (!found) break
    const [, name = '', quote, plain = ''] = found
    at = attribute.lastIndex
    let value = plain
    if (quote) {
      const close = markup.indexOf(quote, at)
      if (close < 0) return undefined
      value = markup.slice(at, close)
      at = close + 1
    }
    if (!attributes.has(name.toLowerCase())) attributes.set(name.toLowerCase(), value)
  }
  const end = markup.indexOf('>', at)
  return end < 0 ? undefined : { attributes, end: end + 1 }
}

function write(name: string, given: Map<string, string>): string {
  const result = new Map([...given].filter(([attribute]) => looks.has(attribute)))
  const source = [given.get('src'), given.get('data-src')].find((address) => picture.test(address ?? ''))
  if (source) result.set('src', source)
  if (name === 'img') result.set('loading', 'lazy')
  const target = given.get('href') ?? ''
  if (name === 'a' && fromWeb.test(target)) {
    for (const [key, value] of [
      ['href', target],
      ['target', '_blank'],
      ['rel', 'noopener'],
    ] as const)
      result.set(key, value)
  }
  // Only WeChat can open a mini program; here the link shows where it would lead.
  const path = given.get('data-miniprogram-path')
  if (name === 'a' && path !== undefined) result.set('class', 'mini').set('title', path)
  return `<${name}${[...result].map(([key, value]) => ` ${key}="${encodeValue(value)}"`).join('')}>`
}

/**
 * An article's body with nothing in it but what can be read and looked at, in one pass over any markup, however broken.
 */
export function readableBody(markup: string): string {
  let result = ''
  let at = 0
  const name = /<(\/?)([a-z][^\s/>]*)/iy
  for (;;) {
    const start = markup.indexOf('<', at)
    if (start < 0) return result + markup.slice(at)
    result += markup.slice(at, start)
    name.lastIndex = start
    const [opening, closes, given = ''] = name.exec(markup) ?? []
    if (!opening) {
      const isHidden = /[!?/]/.test(markup[start + 1] ?? '')
      if (!isHidden) result += '&lt;'
      const end = markup.indexOf(markup.startsWith('<!--', start) ? '-->' : '>', start + 1)
      if (isHidden && end < 0) return result
      at = isHidden ? markup.indexOf('>', end) + 1 : start + 1
      continue
    }
    const tag = readTag(markup, start + opening.length)
    if (!tag) return result
    at = tag.end
    const element = given.toLowerCase()
    if (kept.has(element)) result += closes ? `</${element}>` : write(element, tag.attributes)
    if (closes || !silent.test(element)) continue
    const ending = new RegExp(`</${element}[\\s/>]`, 'gi')
    ending.lastIndex = at
    const end = ending.exec(markup)
    if (!end) return result
    at = end.index
  }
}
