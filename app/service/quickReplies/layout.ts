/*
 * Turns quick replies into sheets of a workbook and rows of a workbook back into replies.
 * Exporting writes the titles of one language and puts the fields of a record as lines into one
 * cell; reading finds the columns by the head, then the kind of each row, and by that kind parses
 * the content. Both directions rely on the same order of columns and kinds in the texts, and on
 * the field names in the contract's shapes. A head that doesn't fit fails the whole workbook,
 * while a kind that is not known is only marked in its row.
 */
import {
  fastReplyContents,
  type ButtonCopy,
  type FastReply,
  type FastReplyKind,
  type FastReplyPage,
  type ImportedReply,
} from '@/contract/quickReplies'
import { ServiceError } from '@/contract/serviceError'
import { nameIn } from '../fileName'
import type { Sheet } from '@/programs/writeWorkbook'
import { allSheetTexts, type SheetTexts } from './texts'

type FileKind = keyof typeof fastReplyContents
type Row = readonly string[]

const isFileKind = (kind: number): kind is FileKind => kind in fastReplyContents

/** A text as it is; the record of any other kind with one line for each of its fields. */
function contentCell({ contenttype, content }: Pick<FastReply, 'contenttype' | 'content'>): string {
  if (!isFileKind(contenttype)) return content
  // A value with line breaks simply runs over several lines; reading adds lines without a field
  // name to the field before them.
  const fields = Object.entries(JSON.parse(content) as Record<string, string | number>)
  return fields.map(([name, value]) => `${name}: ${value}`).join('\n')
}

/** The content again. For a file its address alone is enough. */
function readContentCell(kind: FastReplyKind, cell: string): string {
  if (!isFileKind(kind)) return cell
  const names = Object.keys(fastReplyContents[kind].shape)
  const texts: Record<string, string> = {}
  // Lines before the first field name belong here, which lets someone type only an address, or
  // only a description for kind 4.
  let name = kind === 4 ? 'description' : 'url'
  for (const line of cell.split(/\r?\n/)) {
    // A web address also looks like a field, with its scheme as the name. Since no shape has such
    // a field, the whole line is kept as text.
    const [, field = '', value = ''] = /^(\w+): ?(.*)$/.exec(line) ?? []
    const isField = names.includes(field)
    if (isField) name = field
    const text = isField ? value : line
    texts[name] = texts[name] === undefined ? text : `${texts[name]}\n${text}`
  }
  const fileName = nameIn(texts.url ?? '')
  // What the cell leaves out is filled in: the small picture is the file itself, lengths are 0,
  // and other fields take the file's name from its address. Kind 4 gets empty texts instead of a
  // file name.
  const missing: Record<string, string | undefined> = { thumburl: texts.url, length: '0', playlength: '0' }
  const record = names.map((field) => {
    const text = texts[field] ?? missing[field] ?? (kind === 4 ? '' : fileName)
    // Cells hold only text, but length and playlength are numbers in the record.
    return [field, field.endsWith('length') ? Number(text) : text]
  })
  return JSON.stringify(Object.fromEntries(record))
}

/**
 * Only the titles of buttons go into the sheet, one on each line; a reply without buttons may have
 * an empty text here, which is no JSON.
 */
const titlesOf = (buttons: string) =>
  (JSON.parse(buttons || '[]') as ButtonCopy[]).map(({ title }) => title).join('\n')

const sheetOf = (name: string, { columns }: SheetTexts, rows: Row[]): Sheet => ({
  name,
  widths: [16, 28, 12, 14, 16, 80],
  rows: [columns, ...rows],
})

/** All replies of a scope, in their groups and their order. */
export function exportSheet({ groups, replys }: FastReplyPage, texts: SheetTexts): Sheet {
  const names = new Map(groups.map(({ id, name }) => [id, name]))
  // A reply whose group is not among the groups, or whose kind has no name, is still exported,
  // with that cell empty.
  const rows = replys.map((reply) => [
    names.get(reply.groupid) ?? '',
    reply.title,
    texts.kinds[reply.contenttype] ?? '',
    reply.hotkeys,
    titlesOf(reply.buttons),
    contentCell(reply),
  ])
  return sheetOf(texts.sheet, texts, rows)
}

/** An empty sheet to fill in, and one that shows how. */
export function templateSheets(texts: SheetTexts): Sheet[] {
  const { kinds, columns, examples, sheet } = texts
  const card = {
    linkurl: 'https://example.com',
    imgurl: 'https://example.com/1.png',
    title: kinds[4],
    description: '…',
  }
  // One example for each kind, in the order of the kinds: text, rich text, picture, file, then the
  // card and the sound added below. A new kind needs its example at the same place.
  const contents = [
    columns[5]!,
    `<p><b>${columns[5]}</b></p>`,
    'https://example.com/1.png',
    'https://example.com/1.pdf',
  ]
  contents.push(contentCell({ contenttype: 4, content: JSON.stringify(card) }), 'https://example.com/1.mp3')
  const rows = kinds.map((kind, index) => [
    columns[0]!,
    kind,
    kind,
    index ? '' : 'Ctrl+Alt+1',
    '',
    contents[index]!,
  ])
  return [sheetOf(sheet, texts, []), sheetOf(examples, texts, rows)]
}

/** How other products may call the columns: group, title, content. */
const otherNames = [
  /分组|分类|类别|类型|group|category/i,
  /标题|名称|title|name/i,
  /内容|回复|话术|content|reply|answer/i,
]

interface Columns {
  group: number
  title: number
  kind?: number
  hotkeys?: number
  buttons?: number
  content: number
}

/**
 * Our own layout needs the titles of one language in their exact places, though further columns
 * may follow. Other layouts are searched by words, in any order.
 */
function findColumns(head: Row, isOwn: boolean): Columns | undefined {
  if (isOwn) {
    const fits = allSheetTexts.some(({ columns }) =>
      columns.every((name, index) => head[index]?.trim() === name),
    )
    return fits ? { group: 0, title: 1, kind: 2, hotkeys: 3, buttons: 4, content: 5 } : undefined
  }
  const [group, title, content] = otherNames.map((name) => head.findIndex((cell) => name.test(cell)))
  const places = [group!, title!, content!]
  // Each title must have a column of its own. With the head "Group name, Title, Content", both
  // group and title are found in column 0, so the places are 0, 0, 2 and the head doesn't fit.
  if (places.includes(-1) || new Set(places).size < places.length) return undefined
  return { group: group!, title: title!, content: content! }
}

/**
 * Tries each language, so a workbook filled in with one can be read under another. An empty name
 * means plain text, 0; an unknown one gives null.
 */
function kindNamed(name: string): FastReplyKind | null {
  for (const { kinds } of allSheetTexts) {
    const kind = kinds.indexOf(name.trim())
    if (kind >= 0) return kind as FastReplyKind
  }
  return name.trim() ? null : 0
}

/** The rows of a workbook in our own layout (kind "0") or in another product's; any other workbook fails. */
export function readReplyRows(rows: readonly Row[], layout: string): ImportedReply[] {
  const columns = findColumns(rows[0] ?? [], layout === '0')
  if (!columns) throw new ServiceError('format_error')
  // A layout without some column reads it as empty, so the rows of other products become plain
  // text without hotkeys or buttons.
  const cell = (row: Row, column?: number) => (column === undefined ? '' : (row[column] ?? ''))
  return rows.flatMap((row, index) => {
    // Empty rows are skipped here and not filtered out before, so that the row numbers below still
    // match those in the sheet.
    if (!index || row.every((text) => !text.trim())) return []
    const contenttype = kindNamed(cell(row, columns.kind)) as ImportedReply['contenttype']
    // In our own layout a long content goes on in the columns to the right, so these are joined
    // without a separator. In other layouts those columns may hold something else.
    const content =
      columns.kind === undefined ? cell(row, columns.content) : row.slice(columns.content).join('')
    // Content of an unknown kind stays as it was typed, since no shape says how to read it.
    return {
      row: index + 1,
      group: cell(row, columns.group),
      title: cell(row, columns.title),
      contenttype,
      content: contenttype === null ? content : readContentCell(contenttype, content),
      hotkeys: cell(row, columns.hotkeys).trim(),
      buttons: cell(row, columns.buttons)
        .split('\n')
        .filter((title) => title.trim()),
    }
  })
}
