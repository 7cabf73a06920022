import type { Office } from '../office'
import { COMPANY, readSettings, saveSettings } from '../settings/records'

const NAME = 'serviceaddress'

/** Records that name files by their whole address, since they travel as they are stored. */
const places = [
  ['messages', 'content'],
  ['marketing_cards', 'content'],
  ['work_orders', 'attachment'],
  ['work_orders', 'extra'],
  ['replies', 'content'],
  ['replies', 'buttons'],
  ['quick_buttons', 'content'],
  ['system_settings', 'paramvalue'],
] as const

/** After a start at another address, what was stored leads to the files there. */
export function followAddress({ store, address }: Office): void {
  const before = readSettings(store, COMPANY, [NAME])[0]?.paramvalue
  if (before === address) return
  store.write(() => {
    for (const [table, column] of before ? places : []) {
      store
        .statement(`UPDATE ${table} SET ${column} = replace(${column}, ?, ?) WHERE ${column} LIKE ?`)
        .run(`${before}files/`, `${address}files/`, `%${before}files/%`)
    }
    saveSettings(store, COMPANY, [{ paramname: NAME, paramvalue: address, lng: 'none' }])
  })
}
