import { answers, type Area } from '../area'
import { companySettings, saveCompanySettings, sharedSettings } from './companySettings'
import { settingMigrations } from './schema'

export const settings: Area = {
  migrations: settingMigrations,
  config: sharedSettings,
  answers: [
    answers('hostMain', {
      getSystemSettings: (desk, wanted) => ({
        data: companySettings(
          desk,
          wanted.map(({ paramname }) => paramname),
        ),
      }),
      saveSettingWith: (desk, record) => saveCompanySettings(desk, [record]),
    }),
    answers('hostChat', { saveSettingWith: (desk, record) => saveCompanySettings(desk, [record]) }),
    answers('hostSettings', {
      /** The answer lets the settings centre draw its menu. */
      pageReady: () => undefined,
      saveSettingWith: (desk, record) => saveCompanySettings(desk, [record]),
    }),
  ],
}
