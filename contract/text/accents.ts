/** Many write their language without its marks. */
export const withoutAccents = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').replaceAll('đ', 'd').replaceAll('ı', 'i')

const isBare = (wanted: string) => /^[ -~]+$/.test(wanted)

/** Whether a text has what somebody looks for, given in small letters; who leaves out accents finds words that have them. */
export function mentions(text: string, wanted: string): boolean {
  const words = text.normalize('NFC').toLowerCase()
  return words.includes(wanted.normalize('NFC')) || (isBare(wanted) && withoutAccents(words).includes(wanted))
}

/** A text cut before and behind each place that says what somebody looks for: these are the second, the fourth and so on. */
export function cutAt(text: string, wanted: string): string[] {
  if (!wanted) return [text]
  const whole = text.normalize('NFC')
  const pattern = new RegExp(wanted.replace(/[$()*+.?[\\\]^{|}]/g, String.raw`\$&`), 'giu')
  const cuts = [...(isBare(wanted) ? withBareLetters(whole) : whole).matchAll(pattern)].flatMap(
    ({ 0: found, index }) => [index, index + found.length],
  )
  return [0, ...cuts].map((from, place) => whole.slice(from, cuts[place]))
}

/** A text with bare Latin letters. Other scripts say something else without their marks. */
export const withBareLetters = (text: string): string =>
  text
    .normalize('NFC')
    .replace(/(?![A-Za-z])\p{Script=Latin}/gu, (letter) => letter.normalize('NFD')[0]!)
    .replaceAll('đ', 'd')
    .replaceAll('Đ', 'D')

/** What an index takes of a text: it's found with its accents, however they are stored, and by who leaves them out. */
export const findable = (text: string): string[] => [
  ...new Set([text.normalize('NFC'), withBareLetters(text)]),
]

const apart = (text: string) => ` ${text.replace(/[^\p{L}\p{N}]+/gu, ' ').trim()} `

/** Vietnamese words of most messages: who writes "ban" means "bạn", you, and hardly ever "bàn", a table. */
const everyday = ['anh', 'ban', 'chi', 'cho', 'co', 'em', 'la', 'minh', 'toi']

/**
 * Whether customers say a keyword, both given in small letters. Who writes without any accents says "hoan tien" for "hoàn tiền",
 * but isn't taken by a part of a word, as bare ones have more of them in common.
 */
export function saysKeyword(said: string, wanted: string, isAll = false): boolean {
  // Some keyboards write an accent as a sign of its own.
  const [text, keyword] = [said.normalize('NFC'), wanted.normalize('NFC')]
  if (isAll ? text === keyword : text.includes(keyword)) return true
  const bare = withBareLetters(keyword)
  if (bare === keyword || withBareLetters(text) !== text) return false
  return isAll ? text === bare : !everyday.includes(bare) && apart(text).includes(apart(bare))
}
