import { shallowReactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import {
  isPhoneNumber,
  MOST_IMPORTED,
  MOST_TYPED,
  type ContactFile,
  type WhatsAppContact,
} from '@/contract/whatsApp'
import type { ImportedContact } from '@/contract/whatsAppRequests'
import { Main_MultiLang } from '@/www/i18n/main'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { namedDays } from '@/www/shared/lists/dayRange'
import { pagedList, pageIn, rowOf } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = WhatsApp_MultiLang

/** What the chips and the search box above a list of contacts hold. */
export const newContactFilter = () => ({ days: '', country: '', name: '' })
export type TypedContactFilter = ReturnType<typeof newContactFilter>

const filterIn = ({ days, country, name }: TypedContactFilter) => ({
  ...namedDays(days),
  country,
  name: name.trim(),
})

async function ask(search: ReturnType<typeof filterIn>, page: number, size: number) {
  const answer = await api.invoke('hostWhatsApp', 'post getfans', { ...search, page, size })
  return pageIn(answer, page, size)
}

/** A page of the company's contacts. */
export const contactList = () => pagedList<ReturnType<typeof filterIn>, WhatsAppContact>(ask)

/** A contact as it is stored by now; nothing if it can't be had. */
export function findContact({ id, openid }: WhatsAppContact) {
  const search = filterIn({ ...newContactFilter(), name: openid })
  return rowOf((page, size) => ask(search, page, size), id)
}

/** The list from its first page, for what is chosen above it. */
export const findContacts = (
  list: ReturnType<typeof contactList>,
  filter: TypedContactFilter,
): Promise<void> => list.load(filterIn(filter))

export const exportContacts = (filter: TypedContactFilter): void =>
  api.send('hostWhatsApp', 'whatsappExport', filterIn(filter))

export async function saveContact(
  { id }: WhatsAppContact,
  typed: { nickname: string; country: string },
): Promise<boolean | Refusal> {
  const nickname = typed.nickname.trim()
  if (!nickname) return { field: 'nickname', text: getLngStr('contacts_31') }
  const contact = { id: String(id), nickname, country: typed.country }
  const { error_code } = await api.invoke('hostWhatsApp', 'post updatefansinfo', contact)
  if (error_code) showErrorTip(getLngStr('contacts_32'))
  else showSuccessTip(Main_MultiLang.getLngStr('update_success'))
  return !error_code
}

/** The rows of a workbook that hold a number, the first of each. */
export function usableRows(rows: readonly ImportedContact[]): ImportedContact[] {
  const numbers = new Set<string>()
  return rows.filter(({ phone = '' }) => {
    const number = phone.trim()
    const isUsable = isPhoneNumber(number) && !numbers.has(number)
    numbers.add(number)
    return isUsable
  })
}

/** The numbers in a typed text, one to a line. */
export const typedLines = (text: string): string[] => text.split(/[\r\n]+/).filter((line) => line.trim())

export function sizeText(bytes: number): string {
  if (bytes < 1024) return `${bytes}${getLngStr('contacts_30')}`
  if (bytes < 1024 * 1024) return `${Math.round(bytes / 1024)}K`
  return `${(bytes / 1024 / 1024).toFixed(1)}MB`
}

/** What the dialog holds that adds contacts. It stays for the next time, but for typed numbers. */
export const newAdding = () =>
  shallowReactive({
    method: 'file' as 'file' | 'typed',
    file: undefined as Pick<ContactFile, 'filename' | 'filesize'> | undefined,
    /** Wait for the agent's word. */
    rows: [] as readonly ImportedContact[],
    text: '',
  })
export type Adding = ReturnType<typeof newAdding>

/** Lets the agent choose a workbook. */
export async function readFile(adding: Adding): Promise<void> {
  const answer = await api.invoke('hostWhatsApp', 'importfile')
  const { error_code, data } = answer ?? { error_code: 0 }
  if (error_code === enumErrorCode.limit_error) {
    const { size } = data as unknown as { size: number }
    return showErrorTip(getLngStr('contacts_17', size))
  }
  if (error_code) return showErrorTip(getLngStr('contacts_18'))
  if (!data) return // None was chosen.
  const { contacts, ...file } = data
  const rows = usableRows(contacts)
  const isTooMuch = rows.length > MOST_IMPORTED
  Object.assign(adding, { file, rows: isTooMuch ? [] : rows })
  if (!rows.length) showErrorTip(getLngStr('contacts_21'))
  else if (isTooMuch) showErrorTip(getLngStr('contacts_22'))
}

async function importRows(adding: Adding): Promise<boolean> {
  if (!adding.rows.length) {
    showErrorTip(getLngStr('contacts_23'))
    return false
  }
  const contacts = [...adding.rows]
  const { error_code } = await api.invoke('hostWhatsApp', 'post batchimportfans', { contacts })
  if (error_code) {
    showErrorTip(getLngStr('contacts_18'))
    return false
  }
  Object.assign(adding, { file: undefined, rows: [] })
  showSuccessTip(getLngStr('contacts_24'))
  return true
}

/** Why a typed text holds no numbers that can be added. */
export function faultOf(text: string): string | undefined {
  const lines = text.trim().split(/[\r\n]+/)
  if (!lines[0]) return getLngStr('contacts_25')
  if (!lines.every(isPhoneNumber)) return getLngStr('contacts_26')
  return lines.length > MOST_TYPED ? getLngStr('contacts_27') : undefined
}

async function addTyped({ text }: Adding): Promise<boolean | Refusal> {
  const fault = faultOf(text)
  if (fault) return { field: 'tels', text: fault }
  const tels = text.trim().split(/[\r\n]+/)
  const { error_code } = await api.invoke('hostWhatsApp', 'post batchaddfans', { tels })
  if (error_code) showErrorTip(getLngStr('contacts_29'))
  else showSuccessTip(getLngStr('contacts_28'))
  return !error_code
}

export const addContacts = (adding: Adding): Promise<boolean | Refusal> =>
  adding.method === 'file' ? importRows(adding) : addTyped(adding)
