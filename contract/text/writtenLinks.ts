import { plainAsMarkup } from '../plainAsMarkup'
import { decoded, linesOf } from './markupWords'

/** A link in markup, with its words. */
export const LINK = /<a\b[^<>]*>[^]*?<\/a>/gi

export const attribute = (tag: string, name: string): string => {
  const [, , value = ''] = new RegExp(`^<[^<>]*?\\s${name}=(["'])(.*?)\\1`, 'i').exec(tag) ?? []
  return decoded(value)
}

/** A link for plain text, its address behind its words: who reads it must be able to open it all the same. */
export function writtenOut(link: string): string {
  const words = linesOf(link)
  const address = attribute(link, 'href')
  if (!/^https?:/i.test(address) || words.includes(address)) return plainAsMarkup(words)
  return plainAsMarkup(words ? `${words} (${address})` : address)
}
