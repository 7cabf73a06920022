import type { SystemSettingRecord } from '@/contract/personalSettings'
import { settingDefaults } from '@/contract/settingDefaults'
import type { SharedConfig } from '@/contract/sharedConfig'
import { recallRule } from '../chat/corrections'
import type { Office } from '../office'
import { COMPANY, readCompanySetting, readSetting, readSettings, saveSettings } from './records'

/** The company's records of these names; those never saved have their default, or are left out without one. */
export function companySettings({ store }: Office, names: readonly string[]): SystemSettingRecord[] {
  const saved = new Map(readSettings(store, COMPANY, names).map((record) => [record.paramname, record]))
  const defaults = new Map<string, string>(Object.entries(settingDefaults))
  return names.flatMap((paramname) => {
    const paramvalue = defaults.get(paramname)
    return saved.get(paramname) ?? (paramvalue === undefined ? [] : { paramname, paramvalue, lng: 'none' })
  })
}

/** The settings by which every window goes, as its configuration names them. */
export function sharedSettings({ store }: Pick<Office, 'store'>): Partial<SharedConfig> {
  const { enable, timespan } = recallRule({ store })
  const provider = readSetting<{ channel: number; mode: number } | null>(store, COMPANY, 'tsprovider', null)
  return {
    CustomerFields: readCompanySetting(store, 'customerfields'),
    ChatMessageUndo: { enable: enable === 1, timespan },
    ...(provider && { TransPovider: { channel: provider.channel, mode: provider.mode } }),
  }
}

/** Stores the records; every open window follows at once. */
export function saveCompanySettings(office: Office, records: readonly SystemSettingRecord[]): void {
  const { store, hub } = office
  store.write(() => {
    saveSettings(store, COMPANY, records)
    hub.toEveryone('JSMain.updateJSConfig', sharedSettings(office))
  })
}
