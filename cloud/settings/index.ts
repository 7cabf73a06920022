/*
 * Ties the settings store to the service: its migrations, the configuration shared with windows,
 * and the calls by which hosts read and save records through `forPages`.
 */
import { answers, type Area } from '../area'
import { saveSettingRecords, settingRecords, sharedSettings } from './forPages'
import { settingMigrations } from './schema'

export const settings: Area = {
  migrations: settingMigrations,
  config: sharedSettings,
  answers: [
    answers('hostMain', {
      // Without `all`, names with nothing readable stored are missing from `data`.
      getSystemSettings: (desk, wanted) => ({ data: settingRecords(desk, wanted) }),
      saveSettingWith: (desk, record) => saveSettingRecords(desk, [record]),
    }),
    answers('hostChat', { saveSettingWith: (desk, record) => saveSettingRecords(desk, [record]) }),
    answers('hostSettings', {
      /** The answer lets the settings centre draw its menu. */
      pageReady: () => undefined,
      saveSettingWith: (desk, record) => saveSettingRecords(desk, [record]),
    }),
  ],
}
