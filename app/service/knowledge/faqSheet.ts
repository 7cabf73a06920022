import type { FaqContent, FaqRow } from '@/contract/knowledge'
import type { Sheet } from '@/programs/writeWorkbook'
import type { ReadSheet } from '../workbooks/readWorkbook'
import { filledSheet, headOf, isFilled, refuse } from './filledSheet'
import { allSheetTexts, type SheetTexts } from './texts'

type Row = readonly string[]

const sheetOf = (name: string, { columns }: SheetTexts, rows: Row[]): Sheet => ({
  name,
  widths: [36, 44, 14, 80],
  rows: [columns, ...rows],
})

/** One row for each answer, so that the workbook can be imported again. */
export function faqSheet(faqs: readonly FaqContent[], texts: SheetTexts): Sheet {
  const rows = faqs.flatMap(({ question, similars, answer }) =>
    answer.map((one, place) => [
      question,
      place ? '' : similars.join('\n'),
      texts.kinds[Number(one.contenttype)]!,
      one.contenttype === '2' ? one.url : one.content,
    ]),
  )
  return sheetOf(texts.faqs, texts, rows)
}

/** An empty sheet to fill in, and one that shows how. */
export function faqTemplate(texts: SheetTexts): Sheet[] {
  const { kinds, example } = texts
  const { question, similars, answer } = example
  const rows = [
    [question, similars, kinds[0]!, answer],
    [question, '', kinds[1]!, `<p><b>${answer}</b></p>`],
    [question, '', kinds[2]!, 'https://example.com/1.png'],
  ]
  return [sheetOf(texts.faqs, texts, []), sheetOf(texts.examples, texts, rows)]
}

function kindNamed(cell: string): FaqRow['kind'] {
  const name = cell.trim().toLowerCase()
  if (!name) return '0'
  const isNamed = (kind: string) => kind.toLowerCase() === name
  const place = Math.max(...allSheetTexts.map(({ kinds }) => kinds.findIndex(isNamed)))
  return place < 0 ? null : (String(place) as FaqRow['kind'])
}

/** Whether a sheet has the columns of the template, in any language. */
const isOurs = ({ rows }: Pick<ReadSheet, 'rows'>): boolean =>
  allSheetTexts.some(({ columns }) =>
    columns.every((title, place) => rows[headOf(rows)]?.[place]?.trim() === title),
  )

/** The rows of a workbook made after the template, whatever else it holds; any other workbook fails. */
export function readFaqRows(sheets: readonly ReadSheet[]): FaqRow[] {
  const ours = sheets.filter(isOurs)
  if (!ours.length) throw refuse('template')
  const sheet = filledSheet(ours)
  const head = headOf(sheet)
  const found = sheet.flatMap(([question = '', similars = '', kind = '', ...content], place) => {
    if (place <= head || !isFilled([question, similars, ...content])) return []
    return {
      row: place + 1,
      question: question.trim(),
      similars: similars.split('\n').flatMap((line) => line.trim() || []),
      kind: kindNamed(kind),
      content: content.join(''),
    }
  })
  if (!found.length) throw refuse('empty')
  return found
}
