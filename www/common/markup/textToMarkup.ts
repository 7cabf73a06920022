import { address, linkTo } from '@/contract/text/links'
import { formatBR, htmlEncode, removeIllegalTag } from '../util/markup'

const addresses = new RegExp(`(${address})`, 'gi')

/**
 * Turns what a visitor typed into markup: tags show as text, addresses become links. Every raw text from outside
 * goes through it, and so do notices; `formatTxtMsg` is for texts of agents and robots, which may hold markup of their own.
 */
export function textToMarkup(text: string | null | undefined): string {
  // The addresses were captured, so they stand at the odd places.
  const parts = (text ?? '').split(addresses).map(htmlEncode)
  return removeIllegalTag(formatBR(parts.map((part, index) => (index % 2 ? linkTo(part) : part)).join('')))
}
