import { contactsIn } from '@/contract/contacts'
import { hasPrice, linesInColumns, pricedIn } from './priceLines'

/** What headings of one level begin with. */
const NUMBERED = [
  /^第[一二三四五六七八九十百\d]+[章篇部][\s、.:：]*/,
  /^第[一二三四五六七八九十百\d]+[节条][\s、.:：]*/,
  /^#{1,6}\s+/,
  /^[一二三四五六七八九十]+[、.．]\s*/,
  /^[（(][一二三四五六七八九十]+[)）]\s*/,
  /^\d{1,2}(?:\.\d{1,2})+[.、\s]\s*/,
  /^\d{1,2}[.、．]\s*/,
  /^(?:chapter|section|part)\s+\w+[.:\s]*/i,
]
const ITEM = /^(?:[-*•·●○◆▪]|\d{1,2}[.、)）．]|[（(]\d{1,2}[)）]|[①-⑳]|[a-z][.)])\s*/i
const ENDS_SENTENCE = /[。！？!?…；;.][”’"'」』）)]*$/
const ANNOUNCES = /[：:]$/
/** In a price list it says instead of a price that something is free, or to be asked for. */
const PARTED = /[:：]\s*\S|\s[-‒–—]\s|[—⸺…]|\.{3}/
const LONGEST_HEADING = 50
/** Lines that belong together, as those of a list, stay together up to here. */
const LONGEST_LIST = 300

const levelOf = (line: string) => NUMBERED.findIndex((mark) => mark.test(line))

const isPriced = (line: string) => pricedIn(line) !== undefined

const isShort = (line: string) =>
  line.length <= LONGEST_HEADING &&
  !ENDS_SENTENCE.test(line) &&
  !/[，,]$/.test(line) &&
  !isPriced(line) &&
  !contactsIn(line).length

/** So many titles can stand above each other, as those of a company, its price list and a part of it. */
const MOST_TITLES = 3

/** Whether prices stand below a line, with nothing but further titles between. */
function leadsToPrices(below: readonly string[]): boolean {
  const at = below.findIndex(isPriced)
  return at >= 0 && at < MOST_TITLES && below.slice(0, at).every(isShort)
}

/** A short line that no sentence ends, above text that belongs to it. */
function isHeading(line: string, lines: readonly string[]): boolean {
  const below = lines.filter(Boolean)
  const [next] = below
  if (!next || !isShort(line)) return false
  const level = levelOf(line)
  // The entries of a list have the same mark.
  if (level >= 0) return levelOf(next) !== level || ANNOUNCES.test(line)
  if (ITEM.test(line)) return false
  if (leadsToPrices(below)) return true
  return (
    !ANNOUNCES.test(line) && (ENDS_SENTENCE.test(next) || levelOf(next) >= 0) && next.length > line.length
  )
}

/** A short line that stands apart, or above a heading, where a text begins. */
const isTitle = (line: string, [next, ...below]: readonly string[]): boolean =>
  isShort(line) && !ITEM.test(line) && (next ? isHeading(next, below) : below.some(Boolean))

const titleOf = (line: string) =>
  line
    .replace(NUMBERED[levelOf(line)] ?? '', '')
    .replace(ANNOUNCES, '')
    .trim() || line

/** The paragraphs of a text, and the lines of its price lists, each below the headings that it stands under. */
export function paragraphsOf(text: string): string[] {
  const lines = linesInColumns(text)
  const first = lines.findIndex(Boolean)
  const headings: { level: number; place: number; title: string }[] = []
  const found: string[] = []
  let open: string[] = []
  let before = -1
  const close = () => {
    if (open.length)
      found.push([headings.map(({ title }) => title).join(' · '), ...open].filter(Boolean).join('\n'))
    open = []
  }
  for (const [place, line] of lines.entries()) {
    if (!line) {
      // What was announced may stand below a blank line.
      if (!ANNOUNCES.test(open.at(-1) ?? '')) close()
      continue
    }
    const below = lines.slice(place + 1, place + 8)
    const isListed = ITEM.test(line) && open.some((one) => ANNOUNCES.test(one) || ITEM.test(one))
    const level = levelOf(line)
    const above = open.at(-1)
    const isEnded = !isListed && ENDS_SENTENCE.test(above ?? '')
    // The last line of several that no sentence ends belongs to them.
    const isLast = above !== undefined && !isEnded && level < 0 && !below[0]
    const isEntry = PARTED.test(line) && open.some(isPriced)
    const goesOn = isListed || isLast || isEntry || /[，,]$/.test(above ?? '')
    if (!goesOn && (isHeading(line, below) || (place === first && isTitle(line, below)))) {
      close()
      // The title of the whole, which stands first, tells nothing of its parts.
      const isWhole = headings[0]?.place === first
      // One with nothing but another title below it belongs to that.
      const isAbove = level < 0 && headings.at(-1)?.place === before
      const same = headings.findIndex((one) => isWhole || (one.level === level && !isAbove))
      if (same >= 0) headings.splice(same)
      headings.push({ level, place, title: titleOf(line) })
    } else {
      // A blank line ends a part of a price list.
      const isOver = !lines[place - 1] && !isPriced(line) && hasPrice(found.at(-1) ?? '')
      const heading = headings.at(-1)
      if (isOver && heading?.level === -1 && heading.place !== before) headings.pop()
      const length = open.join('\n').length + line.length
      if (isEnded || length > LONGEST_LIST || isPriced(line)) close()
      open.push(line)
    }
    before = place
  }
  close()
  return found
}
