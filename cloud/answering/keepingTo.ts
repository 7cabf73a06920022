import { likenessOf } from './meaning/likenessOf'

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
  const known = new Set(texts.flatMap(figuresIn))
  return !figuresIn(words).every((figure) => known.has(figure))
}

export const meansTheSame = (text: string, other: string): boolean => likenessOf(text, other) >= LEAST_ALIKE

/** What a model was to put into better words, and what else it may have its figures from. */
export interface Told {
  answer: string
  beside: readonly string[]
}

/** Whether a model has said the same in other words: without a figure of its own, a refusal or another matter. */
export const keepsTo = ({ answer, beside }: Told, words: string): boolean =>
  !inventsFigure(words, [answer, ...beside]) && meansTheSame(answer, words)
