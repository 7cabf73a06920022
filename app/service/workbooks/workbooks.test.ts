/*
 * Checks that workbooks come back as the texts their cells show, and that the contact and quick
 * reply readers understand those rows. Most xlsx files are made on the spot with `writeWorkbook`
 * or exceljs, while the old format comes from a stored file. Damaged inputs are derived from these
 * good ones, so a refusal comes from the one thing that was changed.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { deflateRawSync } from 'node:zlib'
import { Workbook } from 'exceljs'
import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate'
import { describe, expect, it } from 'vitest'
import type { FastReply } from '@/contract/quickReplies'
import { exportSheet, readReplyRows, templateSheets } from '../quickReplies/layout'
import { sheetTextsIn } from '../quickReplies/texts'
import { readContactRows } from '../whatsApp/contactWorkbook'
import { readWorkbook } from './readWorkbook'
import { cellText, dayCell, timeCell, writeWorkbook } from '@/programs/writeWorkbook'
import { asShown } from './shownNumbers'
import { unzipWithin } from './unzip'

const texts = sheetTextsIn('cn')

/** A zip of one file without a name, which says nothing of its size. */
function zipOf(content: Buffer): Buffer {
  // Raw deflate, without the zlib head, is what `inflateRawSync` in `unzipWithin` expects.
  const data = deflateRawSync(content)
  // The lengths of the name and of the extra field stay zero, so the data starts right after these
  // 30 bytes.
  const local = Buffer.alloc(30)
  local.writeUInt32LE(0x04034b50)
  const entry = Buffer.alloc(46)
  entry.writeUInt32LE(0x02014b50)
  entry.writeUInt16LE(8, 10)
  // Only the packed size is given. The unpacked one stays zero, so the limit can hold only if the
  // unpacked bytes themselves are counted.
  entry.writeUInt32LE(data.length, 20)
  const end = Buffer.alloc(22)
  end.writeUInt32LE(0x06054b50)
  end.writeUInt16LE(1, 10)
  // The directory begins after the local head and the data. The entry's own offset stays zero, as
  // the local head opens the file.
  end.writeUInt32LE(local.length + data.length, 16)
  return Buffer.concat([local, data, entry, end])
}
const xls = readFileSync(join(import.meta.dirname, 'replies.xls'))

describe('a workbook', () => {
  it('of older programs gives its texts, also those that go on from record to record', async () => {
    const rows = await readWorkbook(xls)
    // The head, sixty replies and a last row with a number.
    expect(rows).toHaveLength(62)
    expect(rows[0]).toEqual(texts.columns)
    for (let row = 1; row <= 60; row++) {
      // Odd rows end in letters that fit into one byte, even ones in letters that need two, so a
      // text may change its width where the next record takes it up. Row 1 has 101 of them, row 60
      // has 160.
      const letters = (row % 2 ? 'x' : '字').repeat(100 + row)
      expect(rows[row]).toEqual(['物流', String(row), '普通文本', '', '', `第${row}条 ${letters}`])
    }
    expect(rows[61]!.slice(0, 2)).toEqual(['数字', '1.25'])
  })

  it('gives back every text that was written, whatever signs it holds', async () => {
    // In xlsx files `_x0041_` is an escape for the letter A, so a text that really holds these
    // signs must be escaped when written. The last text must stay a text and not become a formula.
    const written = [['<p>1 &lt; 2 &amp;amp; "3"</p>', 'photo_x0041_x0042_.png', ' a\n\tb ', '=1+1']]
    expect(await readWorkbook(await writeWorkbook([{ name: 'a', widths: [], rows: written }]))).toEqual(
      written,
    )
  })

  it('holds times with which spreadsheets can reckon, as the clock here shows them', async () => {
    // Without a zone this is local time. The cells are expected to hold the same clock figures as
    // UTC, so the result doesn't depend on where the test runs.
    const at = new Date('2026-01-02T09:08:07').getTime()
    const row = [timeCell(at), timeCell(at, true), dayCell('2026-12-27', '12-27周日')]
    const bytes = await writeWorkbook([{ name: 'a', widths: [], rows: [row] }])
    const workbook = new Workbook()
    await workbook.xlsx.load(bytes.buffer as ArrayBuffer)
    const cells = [1, 2, 3].map((column) => workbook.worksheets[0]!.getRow(1).getCell(column))
    expect(cells.map(({ value, numFmt }) => [value, numFmt])).toEqual([
      [new Date(Date.UTC(2026, 0, 2, 9, 8, 7)), 'yyyy-mm-dd hh:mm:ss'],
      [new Date(Date.UTC(2026, 0, 2, 9, 8)), 'yyyy-mm-dd hh:mm'],
      [new Date(Date.UTC(2026, 11, 27)), 'mm-dd"周日"'],
    ])
    expect(row.map(cellText)).toEqual(['2026-01-02 09:08:07', '2026-01-02 09:08', '12-27周日'])
  })

  it('gives what its cells show', async () => {
    const workbook = new Workbook()
    workbook
      .addWorksheet('a')
      .addRow([
        { formula: '1+1', result: 2 },
        { formula: '1/0', result: { error: '#DIV/0!' } },
        new Date(Date.UTC(2026, 0, 2)),
        { richText: [{ text: 'a' }, { text: 'b' }] },
        { text: 'shop', hyperlink: 'https://shop.test' },
        0.85,
        new Date(Date.UTC(1899, 11, 30, 9)),
      ])
      .getCell(6).numFmt = '0.0%'
    const rows = await readWorkbook(Buffer.from(await workbook.xlsx.writeBuffer()))
    // Formulas give their results, and a failed one gives an empty text. The percentage drops the
    // decimal place of its format: 0.85 reads "85%", not "85.0%". A year before 1900 marks a time
    // without a day, so the last cell shows the hour alone.
    expect(rows).toEqual([['2', '', '2026-01-02', 'ab', 'shop', '85%', '09:00']])
  })

  // 0.375 of a day is 32,400 seconds, hence nine o'clock. Day 46,143 less the 25,569 days before
  // 1970 is day 20,574 there, the first of May 2026. "[Red]" and "RMB days" hold letters of date
  // formats, which must not turn 1299 into a day.
  it.each([
    [0.375, 'h:mm', '09:00'],
    [46_143, 'yyyy"年"m"月"d"日"', '2026-05-01'],
    [46_143.75, '[$-804]yyyy/m/d h:mm', '2026-05-01 18:00:00'],
    [0.125, '0.0%', '12.5%'],
    [1299, '[Red]"RMB days" #,##0.00', '1299'],
    [3, 'General', '3'],
  ])('shows the number %d with the format %s as %s', (value, format, text) => {
    expect(asShown(value, format)).toBe(text)
  })

  it('that is broken, something else or too large unpacked is refused', async () => {
    const xlsx = await writeWorkbook([{ name: 'a', widths: [9], rows: [['a']] }])
    // A table of sectors that leads back to its beginning.
    const circle = Buffer.from(xls)
    // Only the copy is overwritten, since `xls` serves other cases too.
    circle.fill(0, 512, 1024)
    const parts = unzipSync(xlsx)
    // Changes one number in the sheet's XML and packs it again. The check for `from` matters:
    // `replace` would silently change nothing, and the file would still be a good workbook.
    const numbered = (from: string, to: string) => {
      const sheet = strFromU8(parts['xl/worksheets/sheet1.xml']!)
      expect(sheet).toContain(from)
      return Buffer.from(zipSync({ ...parts, 'xl/worksheets/sheet1.xml': strToU8(sheet.replace(from, to)) }))
    }
    // Row 4,000,000,000 and column 2,000,000,000 lie beyond the 1,048,576 rows and 16,384 columns
    // of a sheet, and are refused before exceljs loads the file. The empty file and the text
    // already fail by their first four bytes.
    const refused = {
      'rows without end': numbered('<row r="1"', '<row r="4000000000"'),
      'columns without end': numbered('max="1"', 'max="2000000000"'),
      'an empty file': Buffer.alloc(0),
      'a text': Buffer.from('group,title,content'),
      'half a workbook': xlsx.subarray(0, xlsx.length / 2),
      'half an old workbook': xls.subarray(0, 3000),
      'a chain without end': circle,
    }
    for (const [name, file] of Object.entries(refused))
      await expect(readWorkbook(file), name).rejects.toMatchObject({ code: 1018 })
    // The first bytes are still those of a zip, so the size alone decides: 20 MB of zeros and the
    // workbook exceed the limit, which has a code of its own.
    const large = Buffer.concat([xlsx, Buffer.alloc(20 * 1024 * 1024)])
    await expect(readWorkbook(large)).rejects.toMatchObject({ code: 1016 })

    const zeros = zipOf(Buffer.alloc(5_000_000))
    expect([...unzipWithin(zeros, 5_000_000)].map(({ length }) => length)).toEqual([5_000_000])
    // One byte less than needed has to fail, while the exact size passes above. The generator does
    // its work only when it is gone through, so without the spread nothing would be thrown.
    expect(() => [...unzipWithin(zeros, 4_999_999)]).toThrow()
  })
})

it.each([
  [
    ['联系人电话', '联系人姓名'],
    ['+44 7700 900-999', 'Ann'],
    ['+447700900999', 'Ann'],
  ],
  [
    ['WhatsApp name', 'Country code', 'Mobile', 'Country'],
    ['Ann', '44', '(020) 7946.0999', 'China'],
    ['02079460999', 'Ann'],
  ],
  [
    ['国家/地区', '联系人', '电话号码'],
    ['中国', 'Ann', '+44 (0) 7700 900999'],
    ['+447700900999', 'Ann', '中国'],
  ],
])('finds the contacts below %j', (head, row, [phone, nickname, country = '']) => {
  const contact = { phone, nickname, ...(country && { country }) }
  expect(readContactRows([head, row])).toMatchObject([contact])
  // A title that itself speaks of phone numbers must not be taken for the head; nor may the date
  // and the empty row below it end the search.
  const title = head.map(() => 'Phone numbers of customers')
  expect(readContactRows([title, ['2026-01-02'], [], head, row])).toMatchObject([contact])
})

describe('quick replies', () => {
  const reply = (id: number, contenttype: 0 | 2 | 4, content: string | object, buttons = '') =>
    ({
      id,
      groupid: 1,
      contenttype,
      title: `=${id}+1`,
      content: typeof content === 'string' ? content : JSON.stringify(content),
      hotkeys: '',
      buttons,
    }) as FastReply
  // The samples look like formulas, hold line breaks and colons, or are too long: 20,000 sofas
  // take 40,000 units, more than the 32,767 of one cell, so that text has to be joined again from
  // several.
  const replys = [
    reply(1, 0, '=HYPERLINK("http://x.test")\nsecond line', '[{"title":"a"},{"title":"b"}]'),
    reply(2, 0, '🛋'.repeat(20_000)),
    reply(3, 2, { url: 'http://x.test/1.png', thumburl: '', filename: 'a: b.png', length: 7 }),
    reply(4, 4, { linkurl: 'x.test', imgurl: 'http://x.test/1.png', title: 't', description: 'one\ntwo: 2' }),
  ]

  it('come back from a workbook as they went into it, in any language', async () => {
    const page = { groups: [{ id: 1, name: '物流', op: 0, seq: 1 }], replys }
    const file = await writeWorkbook([exportSheet(page, sheetTextsIn('en'))])
    const rows = readReplyRows(await readWorkbook(file), '0')
    // The head is row 1, so the reply with id 1 stands in row 2. Contents are compared as JSON
    // text, which makes the order of their keys count as well.
    expect(
      rows.map(({ row, group, title, contenttype, content }) => [row, group, title, contenttype, content]),
    ).toEqual(
      replys.map(({ id, title, contenttype, content }) => [id + 1, '物流', title, contenttype, content]),
    )
    expect(rows[0]!.buttons).toEqual(['a', 'b'])
  })

  it('are read from the template and from columns with other names, but from no other sheet', async () => {
    expect(readReplyRows(await readWorkbook(await writeWorkbook(templateSheets(texts))), '0')).toEqual([])
    const head = ['序号', '分类', '标题', '回复内容']
    const rows = [head, ['1', 'a', 'b', 'c'], ['', '', '', '']]
    // The length of the list is compared too, so the blank third row must be left out.
    expect(readReplyRows(rows, '2')).toMatchObject([
      { row: 2, group: 'a', title: 'b', contenttype: 0, content: 'c' },
    ])
    for (const layout of ['0', '1'])
      expect(() => readReplyRows([['a', 'b', 'c']], layout)).toThrow('format_error')
  })
})
