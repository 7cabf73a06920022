import { codeAndData } from '../answers'
import { called } from '../operation'
import { passesOn } from '../passing'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import { mediaLibrary } from './mediaLibrary'

export const hostLine = {
  post: passesOn,
  get: passesOn,
  getSystemSettings: called({
    takes: [wantedSettings],
    answers: codeAndData<{ data: SystemSettingRecord[] }>(),
  }),
  saveSystemSettings: called({ takes: [savedSettings], answers: codeAndData<SystemSettingRecord[]>() }),

  ...mediaLibrary,
}
