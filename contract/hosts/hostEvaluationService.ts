/*
 * Describes loading and saving the evaluation settings; both answer setting records, but loading
 * goes to a named callback while `saveSystemSettings` is a `called` entry without one.
 */
import { codeAndData } from '../answers'
import { called, sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostEvaluationService = {
  evaluationServiceInit: sent({
    callback: 'JSEvaluationService.initCallback',
    takes: [wantedSettings],
    answers: codeAndData<SystemSettingRecord[]>(1),
  }),
  saveSystemSettings: called({ takes: [savedSettings], answers: codeAndData<SystemSettingRecord[]>() }),
}
