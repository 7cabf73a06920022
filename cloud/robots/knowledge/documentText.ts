import type { PDFPageProxy } from 'unpdf/pdfjs'
import { extensionFor, HEAD } from '@/contract/fileKinds'
import { ServiceError } from '@/contract/serviceError'
import { asTyped } from './asTyped'
import { pricedIn } from './priceLines'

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

/**
 * Pages break their lines where the paper ends; only the other breaks are the writer's. Columns have at least a third of the
 * room that there is on the paper: where all lines are shorter, none was broken.
 */
export function unwrapped(page: string, room = 0): string {
  const lines = page.split('\n')
  const full = 0.85 * Math.max(room / 3, ...lines.map(widthOf))
  return lines.reduce((text, line, place) => {
    const before = lines[place - 1]?.trimEnd()
    if (before === undefined) return line
    const isNew = !line.trim() || LISTED.test(line) || /[。！？.!?:：]$|\t|\.{4}|…{2}/.test(before)
    const isPrice =
      widthOf(before) < room / 2 && pricedIn(before) && (/^\P{Ll}/u.test(line) || pricedIn(line))
    const goesOn = widthOf(before) >= full && !isNew && !isPrice
    if (!goesOn) return `${text}\n${line}`
    const isWord = /[^\u2e80-\uffef-]$/.test(before) && !WIDE.test(line.trimStart().charAt(0))
    return text.trimEnd() + (isWord ? ' ' : '') + line.trimStart()
  }, '')
}

/** Wider blanks part columns, in points. */
const WIDEST_BLANK = 20

/** What stands on a page, with a blank line where it leaves more room than it does between most lines. */
async function textOf(page: PDFPageProxy): Promise<string> {
  const { items } = await page.getTextContent()
  const lines: { text: string; at: number }[] = []
  let isOpen = false
  let [signs, width] = [0, 0]
  for (const item of items) {
    if (!('str' in item)) continue
    const isBlank = !item.str.trim()
    if (!isOpen && item.str) lines.push({ text: '', at: item.transform[5] as number })
    if (item.str) lines.at(-1)!.text += isBlank && item.width > WIDEST_BLANK ? '\t' : item.str
    isOpen = !item.hasEOL && (isOpen || item.str !== '')
    if (isBlank) continue
    signs += widthOf(item.str)
    width += item.width
  }
  const apart = lines.map(({ at }, place) => (lines[place - 1]?.at ?? at) - at)
  const usual = apart.filter((one) => one > 0).toSorted((one, other) => one - other)
  const most = 1.4 * (usual[Math.floor((usual.length - 1) / 2)] ?? 0)
  const text = lines.map(({ text }, place) => (apart[place]! > most ? `\n${text}` : text)).join('\n')
  const [left = 0, , right = 0] = page.view
  return unwrapped(asTyped(text), width && ((right - left) * signs) / width)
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
      const text = await textOf(page)
      if (await isScanned(page, text)) pictures++
      pages.push(text)
      page.cleanup()
    }
    return { pages: pictures === pages.length ? [] : pages, pictures, isDrawn: true }
  }
  const wide = wideText(bytes)
  if (wide) return { pages: [new TextDecoder(wide).decode(bytes)], pictures: 0, isDrawn: false }
  if (extensionFor('.txt', head) !== 'txt') throw new ServiceError('format_error')
  return { pages: [decoded(bytes)], pictures: 0, isDrawn: false }
}
