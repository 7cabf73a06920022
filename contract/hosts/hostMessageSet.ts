/*
 * Declares three requests for message settings: a first load that answers through a page function,
 * a read of one setting, and a save of several.
 */
import { codeAndData, onSuccess } from '../answers'
import { called, sent } from '../operation'
import { savedSettings, wantedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

/**
 * The first load hands over the records themselves, whereas `getSystemSetting` nests its single
 * record in a further `data`, so the two answers cannot be read by the same code.
 */
export const hostMessageSet = {
  messageSetInit: sent({
    callback: 'JSMessageSet.initCallback',
    takes: [wantedSettings],
    answers: onSuccess<SystemSettingRecord[]>(),
  }),
  getSystemSetting: called({
    takes: [wantedSetting],
    answers: codeAndData<{ data: SystemSettingRecord }>(),
  }),
  saveSystemSettings: called({ takes: [savedSettings], answers: codeAndData<SystemSettingRecord[]>() }),
}
