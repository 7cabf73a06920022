import { extensionFor, HEAD } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import { asTyped } from './asTyped'

const MOST_PAGES = 5_000

/** Texts without a mark of their own are in UTF-8, or in the code of older Chinese programs. */
function decoded(bytes: Uint8Array): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('gb18030').decode(bytes)
  }
}

const WIDE = /[\u2e80-\uffef]/
const widthOf = (line: string) => [...line].reduce((width, sign) => width + (WIDE.test(sign) ? 2 : 1), 0)

/** Pages break their lines where the paper ends; only the other breaks are the writer's. */
export function unwrapped(page: string): string {
  const lines = page.split('\n')
  const full = 0.85 * Math.max(...lines.map(widthOf))
  return lines.reduce((text, line, place) => {
    const before = lines[place - 1]?.trimEnd()
    if (before === undefined) return line
    const goesOn = widthOf(before) >= full && !/[。！？.!?:：;；]$/.test(before) && line.trim() !== ''
    if (!goesOn) return `${text}\n${line}`
    const isWord = /[^\u2e80-\uffef-]$/.test(before) && !WIDE.test(line.trimStart().charAt(0))
    return text.trimEnd() + (isWord ? ' ' : '') + line.trimStart()
  }, '')
}

interface DocumentText {
  pages: string[]
  /** Its pages may be pictures of text, as scanners make them. */
  isDrawn: boolean
}

/** The text of a document, page by page; its content tells what it is. */
export async function documentText(bytes: Uint8Array): Promise<DocumentText> {
  const head = Buffer.from(bytes.subarray(0, HEAD))
  if (extensionFor('.pdf', head) === 'pdf') {
    // Read only when it is needed: it is large.
    const { getDocumentProxy } = await import('unpdf')
    // What it mends in a broken file concerns nobody.
    const document = await getDocumentProxy(new Uint8Array(bytes), { verbosity: 0 })
    if (document.numPages > MOST_PAGES) throw new ServiceError('limit_error')
    const pages: string[] = []
    for (let number = 1; number <= document.numPages; number++) {
      const page = await document.getPage(number)
      const { items } = await page.getTextContent()
      const lines = items.map((item) => ('str' in item ? item.str + (item.hasEOL ? '\n' : '') : ''))
      pages.push(unwrapped(asTyped(lines.join(''))))
      page.cleanup()
    }
    return { pages, isDrawn: true }
  }
  if (extensionFor('.txt', head) !== 'txt') throw new ServiceError('format_error')
  return { pages: [decoded(bytes)], isDrawn: false }
}
