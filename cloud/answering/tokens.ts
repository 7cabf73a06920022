const ENDS = ['ments', 'ment', 'ing', 'ed', 'es', 's', 'ly']

function stemOf(word: string): string {
  if (word.length > 4 && word.endsWith('ies')) return `${word.slice(0, -3)}y`
  for (const end of ENDS)
    if (word.length > end.length + 2 && word.endsWith(end))
      return word.slice(0, -end.length).replace(/([bdgmnprt])\1$/, '$1')
  return word
}

export const plain = (text: string) => text.normalize('NFKC').toLowerCase()

/** A text without what makes no difference: case, width, spaces and marks. */
export const sameText = (text: string): string => plain(text).replace(/[^\p{L}\p{N}]+/gu, '')

/** Stands where a sentence or part of it ends: no word goes beyond. */
export const END = '.'

export const isHan = (token: string): boolean => /^\p{Script=Han}/u.test(token)

/** The Chinese characters of a text and the stems of its other words, in their order. */
export function tokensOf(text: string): string[] {
  const found = plain(text)
    .replace(/['’]/g, '')
    .match(/\p{Script=Han}|(?:(?!\p{Script=Han})[\p{L}\p{M}])+|\p{N}+|[$€£¥]|[。！？，；：,.!?;:\n]+/gu)
  return (found ?? []).map((token) => (/^[\p{L}\p{N}$€£¥]/u.test(token) ? stemOf(token) : END))
}
