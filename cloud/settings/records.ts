import type { SystemSettingRecord } from '@/contract/personalSettings'
import { settingDefaults, type DefaultedSetting } from '@/contract/settingDefaults'
import type { Store } from '../store/store'

/** Owner of the company's own settings; agents own theirs under their id. */
export const COMPANY = 0

export function readSettings(store: Store, ownerid: number, names: readonly string[]): SystemSettingRecord[] {
  return store.all(
    store.query
      .selectFrom('system_settings')
      .select(['paramname', 'paramvalue', 'lng'])
      .where('ownerid', '=', ownerid)
      .where('paramname', 'in', [...names]),
  )
}

export function saveSettings(store: Store, ownerid: number, records: readonly SystemSettingRecord[]): void {
  store.write(() => {
    for (const record of records) {
      store.run(
        store.query
          .insertInto('system_settings')
          .values({ ownerid, ...record })
          .onConflict((conflict) => conflict.columns(['ownerid', 'paramname']).doUpdateSet(record)),
      )
    }
  })
}

/** The value of one record, read as JSON; `fallback` when it was never saved. */
export function readSetting<T>(store: Store, ownerid: number, name: string, fallback: T): T {
  const record = readSettings(store, ownerid, [name])[0]
  return record?.paramvalue ? (JSON.parse(record.paramvalue) as T) : fallback
}

/** The text of a company's record, as saved or by default. */
export const readCompanySetting = (store: Store, name: DefaultedSetting): string =>
  readSettings(store, COMPANY, [name])[0]?.paramvalue ?? settingDefaults[name]
