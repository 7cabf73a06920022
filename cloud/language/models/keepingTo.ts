import { likenessOf } from '../words/meaning/likenessOf'
import { inDigits } from '../words/digits'

/** Below this two texts mean different things. */
const LEAST_ALIKE = 0.35

const figuresIn = (text: string): string[] =>
  text
    .normalize('NFKC')
    .replace(/(?<=\d),(?=\d{3}(?!\d))/g, '')
    // The numbers of a list tell nothing.
    .replace(/^\s*\d{1,2}[.、)]\s/gm, '')
    .match(/\d+(?:[.:]\d+)*/g) ?? []

/** Whether a model names a figure that stands in none of the texts that it had: a price, a day, a number of its own. */
export function inventsFigure(words: string, texts: readonly string[]): boolean {
  const known = new Set(texts.flatMap((text) => [...figuresIn(text), ...figuresIn(inDigits(text))]))
  // "One box" and "two of you" are ways to speak.
  const inWords = figuresIn(inDigits(words)).filter((figure) => figure.length > 1)
  return ![...figuresIn(words), ...inWords].every((figure) => known.has(figure))
}

/** What a model was to put into better words, and what else it may have its figures from. */
export interface Told {
  answer: string
  beside: readonly string[]
}

/**
 * Whether a model has said the same in other words: without a figure of its own, a refusal or another matter. Where a figure is
 * gone, another can stand in its place in the words of any language.
 */
export const keepsTo = ({ answer, beside }: Told, words: string): boolean =>
  !inventsFigure(words, [answer, ...beside]) &&
  !inventsFigure(answer, [words]) &&
  likenessOf(answer, words) >= LEAST_ALIKE
