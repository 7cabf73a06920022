const characters: Record<string, string> = {
  amp: '&',
  apos: "'",
  bull: '•',
  cent: '¢',
  copy: '©',
  deg: '°',
  euro: '€',
  gt: '>',
  hellip: '…',
  iexcl: '¡',
  laquo: '«',
  ldquo: '“',
  lrm: '\u200e',
  lsquo: '‘',
  lt: '<',
  mdash: '—',
  middot: '·',
  nbsp: ' ',
  ndash: '–',
  nobreak: '\u2060',
  plusmn: '±',
  pound: '£',
  quot: '"',
  raquo: '»',
  rdquo: '”',
  reg: '®',
  rlm: '\u200f',
  rsquo: '’',
  shy: '\xad',
  times: '×',
  trade: '™',
  yen: '¥',
  zerowidthspace: '\u200b',
  zwj: '\u200d',
  zwnj: '\u200c',
}

const NO_BREAK_SPACE = 160

function characterOf(code: number): string {
  if (code === NO_BREAK_SPACE) return ' '
  const isCharacter = code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff)
  return isCharacter ? String.fromCodePoint(code) : '\ufffd'
}

/** Puts characters in the place of references such as "&lt;" or "&#60;"; a name that nobody writes here stays. */
export const decoded = (markup: string): string =>
  markup.replace(
    /&(?:#x([\da-f]+)|#(\d+)|([a-z]+));/gi,
    (reference, hex?: string, code?: string, name = '') =>
      hex || code
        ? characterOf(hex ? Number.parseInt(hex, 16) : Number(code))
        : (characters[(name as string).toLowerCase()] ?? reference),
  )

/** As in `plainAsMarkup`, a "<" begins a tag only before a letter, "/" or "!". */
export const withoutTags = (markup: string): string => markup.replace(/<[a-z/!][^<>]*>/gi, '')

/** Editors leave empty lines below a text. */
export const withoutEmptyEnd = (markup: string): string =>
  markup.replace(/(?<=.)(?:<p><br ?\/?><\/p>)+$/s, '')

/** Where a line ends; one break before the end of a block belongs to it. */
const LINE_END = /(?:<br\b[^<>]*>)?<\/(?:p|div|li|tr|h[1-6])>|<br\b[^<>]*>/gi

/** Begins a line of its own, also behind words, as editors leave the first line without a block. */
const BLOCK = /<(?:p|div|ul|ol|li|table|tr|h[1-6])\b[^<>]*>/i

/** What somebody reads of markup: its lines, without looks, and what shall stand for a picture. */
export function linesOf(markup: string, picture = ''): string {
  let isBegun = false
  return markup
    .replace(LINE_END, '\n')
    .replace(/<img\b[^<>]*>/gi, picture)
    .split(BLOCK)
    .map((part) => {
      const words = decoded(withoutTags(part))
      const isNext = isBegun && words.trim() !== ''
      const end = words.lastIndexOf('\n')
      isBegun = words.slice(end + 1).trim() !== '' || (isBegun && end < 0)
      return isNext ? `\n${words}` : words
    })
    .join('')
    .trim()
}
