/*
 * Describes loading and saving the settings of the info dock and renewing its access key, under
 * one right for all three calls.
 */
import { z } from 'zod'
import { codeAndData, dataThenCode } from '../answers'
import { called, sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

/**
 * `saveDasecret` accepts just one fixed pair of values, so it can't be used to save another
 * parameter.
 */
export const hostInfoDock = {
  infoDockInit: sent({
    callback: 'JSInfoDock.initCallback',
    takes: [wantedSettings],
    answers: dataThenCode<SystemSettingRecord[]>(),
    right: 'k51',
  }),
  saveSystemSettings: called({
    takes: [savedSettings],
    answers: codeAndData<SystemSettingRecord[]>(),
    right: 'k51',
  }),
  /** Makes a new access key and answers it. */
  saveDasecret: called({
    takes: [z.object({ lng: z.literal('none'), paramname: z.literal('dasecret') })],
    answers: codeAndData<string>(),
    right: 'k51',
  }),
}
