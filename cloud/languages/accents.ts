/** Many write their language without its marks. */
export const withoutAccents = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').replaceAll('đ', 'd').replaceAll('ı', 'i')

/** Whether a text has what somebody looks for, given in small letters; who leaves out accents finds words that have them. */
export function mentions(text: string, wanted: string): boolean {
  const words = text.toLowerCase()
  return words.includes(wanted) || (/^[ -~]+$/.test(wanted) && withoutAccents(words).includes(wanted))
}

/** A text with bare Latin letters, as many as before. Other scripts say something else without their marks. */
export const withBareLetters = (text: string): string =>
  text
    .replace(/\p{Script=Latin}/gu, (letter) => letter.normalize('NFD')[0]!)
    .replaceAll('đ', 'd')
    .replaceAll('Đ', 'D')
