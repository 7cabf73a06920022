/*
 * Describes how the settings of the chat forms are read and saved: `chatFormsInit` fetches several
 * records under `params`, `getParameter` fetches a single one as the data itself, and saving
 * answers no records, so the page has to keep or reload what it shows.
 */
import { codeAndData, codeAndFields, codeOnly } from '../answers'
import { sent } from '../operation'
import { savedSettings, wantedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostChatForms = {
  chatFormsInit: sent({
    callback: 'JSChatForms.initCallback',
    takes: [wantedSettings],
    answers: codeAndFields<{ params: SystemSettingRecord[] }>(1),
  }),
  chatFormsSaveSettings: sent({
    callback: 'JSChatForms.saveCallback',
    takes: [savedSettings],
    answers: codeOnly(1),
  }),
  getParameter: sent({
    callback: 'JSChatForms.getFieldCallBack',
    takes: [wantedSetting],
    answers: codeAndData<SystemSettingRecord>(1),
  }),
}
