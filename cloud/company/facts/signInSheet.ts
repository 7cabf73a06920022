/*
 * Turns the sign-ins that a filter finds into a workbook. The rows come from the same query as the
 * page's log, and the sheet that the page sends supplies the headings and the words for codes.
 */
import type { LoginLogEntry, LoginLogSheet } from '@/contract/logs'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { timeCell, writeWorkbook, type Cell } from '@/programs/writeWorkbook'
import { placesIn } from '@/cloud/language/languages/places'
import type { Store } from '@/cloud/ground/store/store'
import { readLog, wantedSignIns } from './logs'
import { addressText } from './operations'

/** A workbook of the sign-ins that are wanted, with the columns and words of the screen; nothing without any. */
export async function signInSheet(
  store: Store,
  sheet: LoginLogSheet,
  lng: ProgramLanguage,
): Promise<Uint8Array | undefined> {
  // Without a page or size this reads every match, not just the page on the screen.
  const { list } = readLog<LoginLogEntry>(store, 'sign_ins', wantedSignIns(sheet.data))
  if (!list.length) return undefined
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname']))
  const names = new Map(agents.map(({ id, operatorname }) => [id, operatorname]))
  const placeIn = placesIn(lng)
  // Keyed by the field names used in `sheet.title`. An agent who is no longer in the table has no
  // name here.
  const cells: Record<string, (entry: LoginLogEntry) => Cell | undefined> = {
    operatorname: ({ operatorid }) => names.get(operatorid),
    createtime: ({ createtime }) => timeCell(createtime, true),
    status: ({ status }) => sheet.status[status],
    iplocation: ({ ip, iplocation }) => addressText({ ip, iplocation: placeIn(iplocation) }),
    devicetype: ({ devicetype }) => sheet.devicetype[devicetype],
  }
  // The order of the titles decides the order of the columns. A field without an entry in `cells`,
  // or a value without a word, gives an empty cell, so rows stay aligned with the headings.
  const fields = Object.keys(sheet.title)
  const rows = list.map((entry) => fields.map((field) => cells[field]?.(entry) ?? ''))
  const widths = fields.map((field) => (field === 'iplocation' ? 36 : 18))
  return writeWorkbook([{ name: '1', rows: [Object.values(sheet.title), ...rows], widths, filtered: true }])
}
