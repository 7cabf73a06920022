import { isIntroduction, keywordOf } from '@/contract/replyLinks'
import { replaceUrlToLink } from '@/www/common/util/markup'

/** A piece of a text, with what it does when it is pressed. */
export interface TextPart {
  text: string
  /** Opens a page of the web, sends a text, opens a mini program, or lets the company know who they are. */
  address?: string
  keyword?: string
  program?: { appid: string; path: string }
  introduces?: boolean
}

/** What WeChat makes of a text that holds links and addresses; nothing in it is loaded or run. */
export function linkedText(markup: string): TextPart[] {
  const { body } = new DOMParser().parseFromString(replaceUrlToLink(markup), 'text/html')
  const parts: TextPart[] = []
  let isNewLine = true
  let breaks = 0
  const add = (part: TextPart) => {
    if (!part.text) return
    if (breaks) parts.push({ text: '\n'.repeat(breaks) })
    breaks = 0
    isNewLine = false
    parts.push(part)
  }
  const read = (node: Node): void => {
    if (node instanceof HTMLAnchorElement) return add(partOf(node))
    if (node.nodeType === Node.TEXT_NODE) return add({ text: node.textContent ?? '' })
    // A line ends with a break, and with a block of its own.
    const isBlock = node.nodeName === 'DIV' || node.nodeName === 'P'
    if (node.nodeName === 'BR' || (isBlock && !isNewLine)) {
      breaks += parts.length ? 1 : 0
      isNewLine = true
    }
    for (const child of node.childNodes) read(child)
    if (isBlock && !isNewLine) {
      breaks += 1
      isNewLine = true
    }
  }
  for (const node of body.childNodes) read(node)
  return parts
}

function partOf(link: HTMLAnchorElement): TextPart {
  const text = link.textContent
  const address = link.getAttribute('href') ?? ''
  const appid = link.dataset.miniprogramAppid
  if (appid) return { text, program: { appid, path: link.dataset.miniprogramPath ?? '' } }
  const keyword = keywordOf(address)
  if (keyword) return { text, keyword }
  if (isIntroduction(address)) return { text, introduces: true }
  return /^https?:\/\//i.test(address) ? { text, address } : { text }
}
