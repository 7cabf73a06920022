import { END, isHan, tokensOf } from '../tokens'

const LONG = 4

/**
 * By what a text is known: its words or Chinese characters, two of them that stand together, and each three letters of longer
 * words, most of which survive a slip of the finger.
 */
export function signsIn(text: string): string[] {
  const tokens = tokensOf(text)
  const signs: string[] = []
  for (const [at, token] of tokens.entries()) {
    if (token === END) continue
    signs.push(token)
    const next = tokens[at + 1]
    if (next !== undefined && next !== END)
      signs.push(isHan(token) && isHan(next) ? token + next : `${token}_${next}`)
    if (isHan(token) || token.length < LONG || token < 'a') continue
    const framed = `^${token}$`
    for (let from = 0; from + 3 <= framed.length; from++) signs.push(`~${framed.slice(from, from + 3)}`)
  }
  return signs
}
