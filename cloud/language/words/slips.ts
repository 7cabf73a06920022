/** A number or a Chinese character that differs means something else. */
const written = /^\p{Script=Latin}+$/u
/** Shorter words have too many neighbours. */
const SHORTEST = 5

/** Which letters are doubled is what people forget most. */
const undoubled = (word: string) => word.replace(/(.)\1+/g, '$1')

/**
 * Whether somebody who typed one word can have meant another: it's the same but for one letter, or for two that have changed places.
 * The first letter is hardly ever wrong, and tells "light" from "right".
 */
export function isNearly(typed: string, word: string): boolean {
  if (typed === word) return true
  if (word.length < SHORTEST || typed[0] !== word[0]) return false
  if (!written.test(typed) || !written.test(word)) return false
  const [one, other] = [undoubled(typed), undoubled(word)]
  const least = Math.min(one.length, other.length)
  let from = 0
  while (from < least && one[from] === other[from]) from++
  let behind = 0
  while (behind < least - from && one.at(-1 - behind) === other.at(-1 - behind)) behind++
  const wrong = one.slice(from, one.length - behind)
  const right = other.slice(from, other.length - behind)
  const isSwapped = wrong.length === 2 && right === wrong[1]! + wrong[0]!
  return isSwapped || (wrong.length <= 1 && right.length <= 1)
}
