/*
 * Describes loading and saving the dialogue rules; both answer setting records, but loading uses
 * `codeThenData` and saving `dataThenCode`, so the two callbacks can't be swapped for one another.
 */
import { codeThenData, dataThenCode } from '../answers'
import { sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostDialogueRules = {
  dialogueRulesInit: sent({
    callback: 'JSDialogueRules.initCallback',
    takes: [wantedSettings],
    answers: codeThenData<SystemSettingRecord[]>(),
  }),
  dialogueRulesSaveSettings: sent({
    callback: 'JSDialogueRules.saveCallback',
    takes: [savedSettings],
    answers: dataThenCode<SystemSettingRecord[]>(),
  }),
}
