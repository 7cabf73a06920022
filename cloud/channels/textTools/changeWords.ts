import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { decoded } from '@/contract/text/markupWords'
import { splitAfterTags } from '@/contract/text/splitAfterTags'

const TAG_OR_LINE = /(<[a-z/!][^>]*>|\n)/i

/** Words at the even places; between them tags and line ends. */
function partsOf(markup: string): string[] {
  const [tagged, rest] = splitAfterTags(markup)
  const parts = tagged.split(TAG_OR_LINE)
  const [first, ...others] = rest.split(/(\n)/)
  return [...parts.slice(0, -1), parts.at(-1)! + first, ...others]
}

const isTag = (part: string, place: number) => place % 2 === 1 && part !== '\n'

/** The words of markup as they read, without its tags. */
export const wordsOf = (markup: string): string =>
  partsOf(markup)
    .map((part, place) => (isTag(part, place) ? '' : decoded(part)))
    .join('')

/** Lets the words of markup be changed, whose tags, lines and blanks stay as they are. */
export async function changeWords(
  markup: string,
  change: (words: string[]) => Promise<readonly string[]>,
): Promise<string> {
  const parts = partsOf(markup)
  const places = parts.flatMap((part, place) => (place % 2 === 0 && part.trim() ? [place] : []))
  if (!places.length) return markup
  const changed = await change(places.map((place) => decoded(parts[place]!).replace(/\s+/g, ' ').trim()))
  if (changed.length !== places.length) throw new Error('some words are missing')
  places.forEach((place, index) => {
    const part = parts[place]!
    const before = part.slice(0, part.length - part.trimStart().length)
    const after = part.slice(part.trimEnd().length)
    parts[place] = before + plainAsMarkup(changed[index]!) + after
  })
  return parts.join('')
}

const nameOf = (tag: string) => /^<\/?[a-z\d]*/i.exec(tag)![0].toLowerCase()

/** Lets markup be changed as a whole. Only the tags that stood in it are tags afterwards; all else is words. */
export async function changeWhole(
  markup: string,
  change: (text: string) => Promise<string>,
): Promise<string> {
  const tags = partsOf(markup).filter(isTag)
  if (!tags.length) return plainAsMarkup(await change(decoded(markup)))
  return partsOf(await change(markup))
    .map((part, place) => {
      const known = isTag(part, place) ? tags.findIndex((tag) => nameOf(tag) === nameOf(part)) : -1
      return known < 0 ? plainAsMarkup(decoded(part)) : tags.splice(known, 1)[0]!
    })
    .join('')
}
