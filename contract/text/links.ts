import { url } from './formats'

/** References to characters that no address holds end it, as the characters themselves do. */
const character = String.raw`(?!&(?:nbsp|quot|lt|gt|#\d+);)[\w.~:/?#@!$&'()*+,;=%-]`

/** A web address as people write it: a stop, comma, bracket or quotation mark at its end isn't part of it. */
export const address = String.raw`(?:(?:https?|ftp):\/\/|www\.)(?:${character})*(?![.,()'])${character}`

/** An address as a link needs it: people leave "https://" out. One that names its scheme stays as it is. */
export function wholeAddress(typed: string): string {
  // What follows the colon in "localhost:80" is no scheme's.
  const isWhole = !typed || /^[a-z][a-z\d+.-]*:(?!\d)/i.test(typed)
  return isWhole ? typed : `https://${typed.replace(/^\/+/, '')}`
}

/** What people copy from a browser: pages have "@", ":" and letters of every language in their addresses, which `url` doesn't know. */
export function isPageAddress(text = ''): boolean {
  const [, site] = /^([a-z]+:\/\/[^/?#]+)(?:[/?#][^\s<>"]*)?$/.exec(text) ?? []
  return url(site)
}

/** The link for an address that is already markup. */
export function linkTo(markup: string): string {
  const target = wholeAddress(markup)
  return `<a data-href="${target}" href="${target}" target="_blank">${markup}</a>`
}
