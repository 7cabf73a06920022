/*
 * Takes a text apart into words and what separates them, hands all the words to `change` in one
 * call and puts the answers back where they came from. Markup is split at its tags and decoded
 * first; other text is split at line breaks.
 */
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { splitAfterTags } from '@/contract/text/splitAfterTags'

const TAG = /(<[^>]*>)/
const characters: Record<string, string> = { lt: '<', gt: '>', quot: '"', '#39': "'", nbsp: ' ', amp: '&' }
const plain = (markup: string) =>
  markup.replace(/&(lt|gt|quot|#39|nbsp|amp);/g, (_all, name: string) => characters[name]!)

/** Lets the words of a text be changed, whose tags and blanks stay as they are. */
export async function changeWords(
  text: string,
  change: (words: string[]) => Promise<readonly string[]>,
): Promise<string> {
  const [tagged, rest] = splitAfterTags(text)
  const isMarkup = /<[a-z/][^>]*>/i.test(tagged) || /&(lt|gt|amp|nbsp|quot|#39);/.test(text)
  const parts = isMarkup ? tagged.split(TAG) : text.split(/(\n)/)
  if (isMarkup) parts[parts.length - 1] += rest
  // The capturing group keeps separators at odd places: two lines give places 0, 1 and 2, where 1
  // is the break and is skipped.
  const places = parts.flatMap((part, place) => (place % 2 === 0 && part.trim() ? [place] : []))
  if (!places.length) return text
  const words = places.map((place) =>
    (isMarkup ? plain(parts[place]!) : parts[place]!).replace(/\s+/g, ' ').trim(),
  )
  const changed = await change(words)
  // Answers are matched by position alone, so with another count words would land in wrong places.
  if (changed.length !== words.length) throw new Error('some words are missing')
  places.forEach((place, index) => {
    const part = parts[place]!
    const before = part.slice(0, part.length - part.trimStart().length)
    const after = part.slice(part.trimEnd().length)
    const word = changed[index]!
    parts[place] = before + (isMarkup ? plainAsMarkup(word) : word) + after
  })
  return parts.join('')
}
