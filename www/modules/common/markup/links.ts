/** References to characters that no address holds end it, as the characters themselves do. */
const character = String.raw`(?!&(?:nbsp|quot|lt|gt|#\d+);)[\w.~:/?#@!$&'()*+,;=%-]`

/** A web address as people write it: a stop, comma, bracket or quotation mark at its end isn't part of it. */
export const address = String.raw`(?:(?:https?|ftp):\/\/|www\.)(?:${character})*(?![.,()'])${character}`

/** The link for an address that is already markup. */
export function linkTo(markup: string): string {
  const target = /^(?:https?|ftp):\/\//i.test(markup) ? markup : `https://${markup}`
  return `<a data-href="${target}" href="${target}" target="_blank">${markup}</a>`
}
