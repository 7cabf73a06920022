/*
 * Turns found conversations or questions into the bytes of a workbook laid out like a table on the
 * screen. Each exported function runs its search, passes the rows one by one through a mapper that
 * puts words in place of codes, and leaves the writing to `sheetOf`. The keys of `title` decide
 * which fields are written and in which order, so a row may carry more fields than the sheet
 * shows.
 */
import { productNames, type Channel } from '@/contract/channelRules'
import { accessway as codes } from '@/contract/enums'
import type { AnalysedQuestion, AnalysedTalk, QuestionSheet, TalkSheet } from '@/contract/robotAnalysis'
import { timeCell, writeWorkbook, type Cell } from '@/programs/writeWorkbook'
import type { Store } from '@/cloud/ground/store/store'
import { findQuestions, findTalks } from './find'

type Cells = Record<string, Cell>
type Words = Pick<TalkSheet, 'ai' | 'accessway' | 'third' | 'title'>

/** Pages name the channels that can be chosen there. Customers come by others too. */
const products = Object.entries(productNames).map(
  ([channel, name]) => [String(codes[channel as Channel]), name] as const,
)

/** What codes stand for on the screen. */
function namer({ ai, accessway, third }: Words) {
  // Keys become strings here and at each lookup, so a code matches whether it comes as a number or
  // as text.
  const named = (names: Words['ai']) => new Map(names.map(({ key, value }) => [String(key), value]))
  const robots = named(ai)
  const accounts = named(third)
  // Later entries win in a Map: a channel name that the sheet brings replaces the product's name
  // for the same code.
  const channels = new Map([
    ...products,
    ...named(accessway.map(({ accessway: key, name: value }) => ({ key, value }))),
  ])
  return (row: AnalysedTalk | AnalysedQuestion): Cells => ({
    ...row,
    robotid: robots.get(String(row.robotid)) ?? '--',
    accessway: [channels.get(String(row.accessway)), accounts.get(row.appid)].filter(Boolean).join('-'),
    createtime: timeCell(row.createtime, true),
  })
}

const LONG = ['question', 'answer']

/** A workbook with the columns and words of the screen; nothing without any row. */
async function sheetOf(title: Words['title'], count: number, rows: Iterable<Cells>) {
  if (!count) return undefined
  const fields = Object.keys(title)
  // A field that a row lacks becomes an empty cell, which keeps the later columns under their
  // headings.
  function* cells() {
    yield Object.values(title)
    for (const row of rows) yield fields.map((field) => row[field] ?? '')
  }
  const widths = fields.map((field) => (LONG.includes(field) ? 48 : 20))
  return writeWorkbook([{ name: '1', rows: cells(), widths, filtered: true }])
}

function* each<Row>(rows: Iterable<Row>, cellsOf: (row: Row) => Cells): Iterable<Cells> {
  for (const row of rows) yield cellsOf(row)
}

export function talkWorkbook(store: Store, sheet: TalkSheet): Promise<Uint8Array | undefined> {
  const { count, rows } = findTalks(store, sheet.search)
  const names = namer(sheet)
  // The words must follow the spread row, or its raw codes would overwrite them.
  const cellsOf = (row: AnalysedTalk): Cells => ({
    ...names(row),
    transferred: sheet.transferred[row.transferred] ?? '',
    resolved: sheet.resolved[row.resolved] ?? '',
  })
  return sheetOf(sheet.title, count, each(rows, cellsOf))
}

export function questionWorkbook(store: Store, sheet: QuestionSheet): Promise<Uint8Array | undefined> {
  const { count, rows } = findQuestions(store, sheet.search)
  return sheetOf(sheet.title, count, each(rows, namer(sheet)))
}
