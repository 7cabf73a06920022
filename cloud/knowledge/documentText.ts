import type { PDFPageProxy } from 'unpdf/pdfjs'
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

/** Windows calls it "Unicode", and puts a mark before it. */
function wideText([first, second]: Uint8Array): 'utf-16le' | 'utf-16be' | undefined {
  if (first === 0xff && second === 0xfe) return 'utf-16le'
  return first === 0xfe && second === 0xff ? 'utf-16be' : undefined
}

const WIDE = /[\u2e80-\uffef]/
const widthOf = (line: string) => [...line].reduce((width, sign) => width + (WIDE.test(sign) ? 2 : 1), 0)

const LISTED = /^\s*(?:[•·●○◆▪①-⑳]|[-*]\s|\d{1,2}(?:[、)）．]|\.(?!\d))|[（(]\d{1,2}[)）])/

/** Pages break their lines where the paper ends; only the other breaks are the writer's. */
export function unwrapped(page: string): string {
  const lines = page.split('\n')
  const full = 0.85 * Math.max(...lines.map(widthOf))
  return lines.reduce((text, line, place) => {
    const before = lines[place - 1]?.trimEnd()
    if (before === undefined) return line
    const isNew = !line.trim() || LISTED.test(line) || /[。！？.!?:：]$/.test(before)
    const goesOn = widthOf(before) >= full && !isNew
    if (!goesOn) return `${text}\n${line}`
    const isWord = /[^\u2e80-\uffef-]$/.test(before) && !WIDE.test(line.trimStart().charAt(0))
    return text.trimEnd() + (isWord ? ' ' : '') + line.trimStart()
  }, '')
}

interface DocumentText {
  pages: string[]
  /** How many pages are the picture of a text, of which there is nothing to read. */
  pictures: number
  /** Its pages may be pictures of text, as scanners make them. */
  isDrawn: boolean
}

/** Scanners and their programs write no more onto a picture: a name, a date, the number of the page. */
const MOST_STAMPED = 60
/** Smaller ones are signs and lines. */
const LEAST_SCANNED = 500

/** Whether a page is the picture of a text. */
async function isScanned(page: PDFPageProxy, text: string): Promise<boolean> {
  if (text.replace(/[^\p{L}\p{N}]/gu, '').length > MOST_STAMPED) return false
  const { getResolvedPDFJS } = await import('unpdf')
  const { OPS } = await getResolvedPDFJS()
  const painting: number[] = [OPS.paintImageXObject, OPS.paintImageMaskXObject]
  const { fnArray, argsArray } = await page.getOperatorList()
  return fnArray.some((done, place) => {
    if (!painting.includes(done)) return false
    // Masks are given whole, other pictures by their names.
    const [picture, ...sides] = argsArray[place] as [{ width: number; height: number } | string, ...number[]]
    const size = typeof picture === 'string' ? sides : [picture.width, picture.height]
    return Math.min(...size) >= LEAST_SCANNED
  })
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
    let pictures = 0
    for (let number = 1; number <= document.numPages; number++) {
      const page = await document.getPage(number)
      const { items } = await page.getTextContent()
      const lines = items.map((item) => ('str' in item ? item.str + (item.hasEOL ? '\n' : '') : ''))
      const text = lines.join('')
      if (await isScanned(page, text)) pictures++
      pages.push(unwrapped(asTyped(text)))
      page.cleanup()
    }
    return { pages: pictures === pages.length ? [] : pages, pictures, isDrawn: true }
  }
  const wide = wideText(bytes)
  if (wide) return { pages: [new TextDecoder(wide).decode(bytes)], pictures: 0, isDrawn: false }
  if (extensionFor('.txt', head) !== 'txt') throw new ServiceError('format_error')
  return { pages: [decoded(bytes)], pictures: 0, isDrawn: false }
}
