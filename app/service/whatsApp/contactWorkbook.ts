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

/** The rows of a workbook that our template or another product laid out; without a head the first column is the number. */
export function readContactRows(rows: readonly (readonly string[])[]): ImportedContact[] {
  const head = (rows[0] ?? []).map((cell) => cell.trim())
  const placeOf = (column: number) => {
    const own = head.findIndex((title) => title && known.some((titles) => titles[column] === title))
    return own >= 0 ? own : head.findIndex((title) => otherNames[column]!.test(title))
  }
  const [phone, nickname, country] = [placeOf(0), placeOf(1), placeOf(2)] as const
  if (phone < 0) return rows.map(([number = '']) => ({ phone: number }))
  const countryIn = countryReader()
  return rows.slice(1).map((cells) => ({
    phone: cells[phone] ?? '',
    nickname: cells[nickname] ?? '',
    country: countryIn(cells[country] ?? ''),
  }))
}
