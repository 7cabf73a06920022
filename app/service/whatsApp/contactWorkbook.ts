import type { ImportedContact } from '@/contract/whatsAppRequests'
import { countryReader } from '@/contract/places/countryNames'
import big5 from '@/contract/languages/whatsapp/whatsapp_big5.json'
import cn from '@/contract/languages/whatsapp/whatsapp_cn.json'
import en from '@/contract/languages/whatsapp/whatsapp_en.json'
import kr from '@/contract/languages/whatsapp/whatsapp_kr.json'
import th from '@/contract/languages/whatsapp/whatsapp_th.json'
import vi from '@/contract/languages/whatsapp/whatsapp_vi.json'

const tables: Record<string, typeof cn> = { big5, cn, en, kr, th, vi }

/** What stands in workbooks of contacts; all of them begin with number, name and country. */
export function contactTitles(lng: string): { name: string; titles: [string, string, string, string] } {
  const text = tables[lng] ?? en
  return {
    name: text.whatsapp_7,
    titles: [text.whatsapp_11, text.whatsapp_7, text.contacts_3, text.contacts_2],
  }
}

const known = Object.keys(tables).map((lng) => contactTitles(lng).titles)

/** How other products may call the columns. */
const otherNames = [
  /电话|手机|號碼|号码|phone|mobile|tel|whatsapp|number/i,
  /昵称|暱稱|姓名|名称|联系人|name/i,
  /国家|國家|country|region/i,
]

/** A number without what people write between its digits, or instead of the 0 that nobody dials from abroad. */
const plainNumber = (cell = '') => cell.replace(/(?<=(?:\+|^\s*00).*)\(0\)/, '').replace(/[\s().（）-]/g, '')

const isNumber = (cell?: string) => /^\+?\d{5,20}$/.test(plainNumber(cell))

const isTitle = (cell: string, column: number): boolean =>
  known.some((names) => names[column] === cell.trim()) || otherNames[column]!.test(cell)

/** A title of the whole sheet and empty rows can stand above the row that names the columns. */
const HIGHEST = 10

/** The place of the row that names most columns, a number among them. */
function headOf(rows: readonly (readonly string[])[]): number {
  const titlesIn = (cells: readonly string[]) =>
    // What stands over several cells is read from each of them.
    new Set(cells.filter((cell) => otherNames.some((_, column) => isTitle(cell, column)))).size
  const named = rows
    .slice(0, HIGHEST)
    .map((cells) => (cells.some((cell) => isTitle(cell, 0)) ? titlesIn(cells) : 0))
  return Math.max(named.indexOf(Math.max(...named)), 0)
}

/** The rows of a workbook that our template or another product laid out; without a head the first column is the number. */
export function readContactRows(rows: readonly (readonly string[])[]): ImportedContact[] {
  const [head = [], ...contacts] = rows.slice(headOf(rows))
  const titles = head.map((cell) => cell.trim())
  const fitting = (column: number): number[] => {
    const own = titles.findIndex((title) => title && known.some((names) => names[column] === title))
    const others = titles.flatMap((title, place) => (otherNames[column]!.test(title) ? place : []))
    return own < 0 ? others : [own, ...others]
  }
  const holdsNumbers = (place: number) => contacts.some((cells) => isNumber(cells[place]))

  const [first, ...more] = fitting(0)
  if (first === undefined) return rows.map(([number]) => ({ phone: plainNumber(number) }))
  // "Contact's phone" could be called a name as well.
  const phone = [first, ...more].find(holdsNumbers) ?? first
  const nickname = fitting(1).find((place) => place !== phone) ?? -1
  const country = fitting(2).find((place) => place !== phone && place !== nickname) ?? -1
  const countryIn = countryReader()
  return contacts.map((cells) => ({
    phone: plainNumber(cells[phone]),
    nickname: cells[nickname] ?? '',
    country: countryIn(cells[country] ?? ''),
  }))
}
