import { contactsIn } from '@/contract/contacts'
import { likenessOf } from '../words/meaning/likenessOf'
import { inDigits } from '../words/digits'
import { promisedIn } from '../words/promising'

/** Below this two texts mean different things. */
const LEAST_ALIKE = 0.35

const figuresIn = (text: string): string[] =>
  text
    .normalize('NFKC')
    .replace(/(?<=\d),(?=\d{3}(?!\d))/g, '')
    // The numbers of a list tell nothing.
    .replace(/^\s*\d{1,2}[.、)]\s|[[(]\d[\])]/gm, '')
    .match(/\d+(?:[.:]\d+)*/g) ?? []

/** Addresses of pages and mailboxes, names at WeChat and the like. */
const addressesIn = (text: string): string[] => [
  ...contactsIn(text).flatMap(({ kind, value }) => (kind === 'phone' ? [] : value)),
  ...(text.match(/(?:https?:\/\/|www\.)[\w.-]+|(?<![\w@.-])(?:[a-z\d-]+\.)+[a-z]{2,}/g) ?? []),
]

/** What a model can have its details from: the company's texts, and what the customer said, who promises nothing. */
export interface Source {
  texts: readonly string[]
  heard: readonly string[]
}

/**
 * Whether a model names a detail that stands in nothing it was given, and on which customers rely: a figure, such as a price, a day
 * or a number to call, the address of a page or mailbox, or something that costs the company money.
 */
export function inventsDetail(words: string, { texts, heard }: Source): boolean {
  const known = [...texts, ...heard]
  const whole = known.join('\n').toLowerCase()
  const promised = texts.flatMap((text) => promisedIn(text, true))
  return (
    inventsFigure(words, known) ||
    addressesIn(words).some((address) => !whole.includes(address.toLowerCase())) ||
    promisedIn(words).some((one) => !promised.includes(one))
  )
}

/** Whether words name a figure that stands in none of the texts. */
function inventsFigure(words: string, texts: readonly string[]): boolean {
  const known = new Set(texts.flatMap((text) => [...figuresIn(text), ...figuresIn(inDigits(text))]))
  // "One box" and "two of you" are ways to speak.
  const inWords = figuresIn(inDigits(words)).filter((figure) => figure.length > 1)
  return ![...figuresIn(words), ...inWords].every((figure) => known.has(figure))
}

/**
 * Whether a model has said the same in other words, and neither a refusal nor another matter. Where a figure is gone, another can
 * stand in its place in the words of any language.
 */
export const saysTheSame = (answer: string, words: string): boolean =>
  !inventsFigure(answer, [words]) && likenessOf(answer, words) >= LEAST_ALIKE
