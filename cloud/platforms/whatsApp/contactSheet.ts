/*
 * Writes the contacts that a filter finds into a workbook, in the same order as their list, with
 * countries named in the language asked for.
 */
import { countryNamer } from '@/contract/places/countryNames'
import { programLanguages } from '@/contract/programLanguages'
import type { ContactSheet } from '@/contract/whatsAppRequests'
import { timeCell, writeWorkbook } from '@/programs/writeWorkbook'
import type { Store } from '@/cloud/ground/store/store'
import { everyContact } from './contacts'

/** A workbook of the contacts that a filter finds, under the given titles. */
export function contactSheet(
  store: Store,
  { filter, titles, name, language }: ContactSheet,
): Promise<Uint8Array> {
  const countryName = countryNamer(programLanguages[language])
  // The titles are the first row, so they must come in the order of the cells below them: number,
  // nickname, country, time.
  function* rows() {
    yield titles
    for (const { nickname, openid, country, createtime } of everyContact(store, filter))
      yield [openid, nickname, countryName(country), timeCell(createtime, true)]
  }
  return writeWorkbook([{ name, rows: rows(), widths: [20, 24, 20, 20], filtered: true }])
}
