import { saysKeyword } from '@/contract/text/accents'
import { simplified } from '../languages/simplified'

const ENDS = ['ments', 'ment', 'ing', 'ed', 'es', 's', 'ly']

/** What forms of an English word have in common: "prices" and "pricing", "cancel" and "cancelled". */
function stemOf(word: string): string {
  if (word.length <= 3) return word
  if (word.endsWith('ies')) return `${word.slice(0, -3)}y`
  const end = ENDS.find((one) => word.length > one.length + 2 && word.endsWith(one)) ?? ''
  return word
    .slice(0, word.length - end.length)
    .replace(/(?<=...)e$/, '')
    .replace(/([a-z])\1$/, '$1')
}

export const plain = (text: string) => simplified(text.normalize('NFKC').toLowerCase())

/** A text without what makes no difference: case, width, spaces, marks, and which Chinese characters it has. */
export const sameText = (text: string): string => plain(text).replace(/[^\p{L}\p{N}]+/gu, '')

/**
 * Whether somebody says a word of the company's, or nothing else. Blanks make no difference, but tell where words end that are written
 * without accents.
 */
export const saysWord = (said: string, word: string, isAll = false): boolean =>
  sameText(word) !== '' && [sameText, plain].some((read) => saysKeyword(read(said), read(word), isAll))

/** Stands where a sentence or part of it ends: no word goes beyond. */
export const END = '.'

const isUsualHan = (token: string) => token >= '\u4e00' && token < '\ua000'
/** Thousands of texts are read at once, so the usual characters are told without a pattern. */
export const isHan = (token: string): boolean =>
  isUsualHan(token) || (token > '\u2e00' && /^\p{Script=Han}/u.test(token))

/** Thai and its neighbours write without blanks between words. */
const unparted = /^[\u0e00-\u0eff\u1000-\u109f\u1780-\u17ff]{3,}$/
const thaiWords = new Intl.Segmenter('th', { granularity: 'word' })
const wordsIn = (token: string) =>
  unparted.test(token) ? Array.from(thaiWords.segment(token), ({ segment }) => segment) : token

/** The Chinese characters of a text and the stems of its other words, in their order. */
export function tokensOf(text: string): string[] {
  const found = plain(text)
    .replace(/['’]/g, '')
    .match(/\p{Script=Han}|(?:(?!\p{Script=Han})[\p{L}\p{M}])+|\p{N}+|[$€£¥]|[。！？，；：,.!?;:\n]+/gu)
  return (found ?? []).flatMap((token) => {
    if (isUsualHan(token)) return token
    return /^[\p{L}\p{N}$€£¥]/u.test(token) ? wordsIn(stemOf(token)) : END
  })
}
