/*
 * Checks how tables and questions are read from workbooks: which sheet counts, where its head is
 * found, and which reason a refusal gives. The sheets are plain arrays, so no real workbook is
 * needed.
 */
import { expect, it } from 'vitest'
import { readFaqRows } from './faqSheet'
import { readTable } from './tableSheet'
import { sheetTextsIn } from './texts'

const texts = sheetTextsIn('cn')
const sheet = (name: string, ...rows: string[][]) => ({ name, rows })
const prices = [
  ['名称', '价格'],
  ['沙发', '10'],
]

it('reads the table that somebody filled in, wherever it stands', () => {
  const table = { headers: ['名称', '价格'], rows: [['沙发', '10']] }
  // Two filled rows would make this a second table if its name didn't mark it as examples.
  const examples = sheet(texts.examples, ['a', 'b'], ['c', 'd'])
  expect(readTable([sheet('1', ...prices), examples])).toEqual(table)
  // The title fills a single cell, so the head is the first row with several, the third here.
  expect(readTable([sheet('1'), sheet('2', ['2026 年价目表'], [], ...prices)])).toEqual(table)
})

it('says why it refuses a table', () => {
  // Each key is the reason expected for its sheets.
  const refused = {
    sheets: [sheet('1', ...prices), sheet('2', ...prices)],
    empty: [sheet('1', prices[0]!)],
    untitled: [sheet('1', ['名称', '价格'], ['沙发', '10', '红色'])],
  }
  for (const [reason, sheets] of Object.entries(refused))
    expect(() => readTable(sheets)).toThrow(expect.objectContaining({ details: { reason } }))
})

it('reads questions below a title, with the numbers of their rows', () => {
  // Rows count from 1 with title and blank lines included, so the first question, at index 3, is
  // row 4.
  const rows = [
    ['我们的问答'],
    texts.columns,
    [],
    ['怎么退货？', '', '', '七天内。'],
    ['Late?', '', 'rich text', 'Yes'],
  ]
  // This sheet is filled too but lacks the template's columns, so it is set aside.
  const notes = sheet('说明', ['每行一个问题'], ['答案必填'])
  expect(readFaqRows([notes, sheet('1', ...rows)])).toMatchObject([
    { row: 4, question: '怎么退货？', kind: '0' },
    { row: 5, question: 'Late?', kind: '1' },
  ])
  expect(() => readFaqRows([sheet('1', ...prices)])).toThrow(
    expect.objectContaining({ details: { reason: 'template' } }),
  )
})
