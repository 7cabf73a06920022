/*
 * Describes loading and saving the settings of the customer queue; loading answers the records,
 * saving only a code, each to its own `JSCustomerQueue` callback.
 */
import { codeAndData, codeOnly } from '../answers'
import { sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostCustomerQueue = {
  customerQueueInit: sent({
    callback: 'JSCustomerQueue.initCallback',
    takes: [wantedSettings],
    answers: codeAndData<SystemSettingRecord[]>(1),
  }),
  customerQueueSaveSettings: sent({
    callback: 'JSCustomerQueue.saveCallback',
    takes: [savedSettings],
    answers: codeOnly(1),
  }),
}
