import { z } from 'zod'
import { codeAndData, dataThenCode } from '../answers'
import { called, sent } from '../operation'
import type { SystemSettingRecord } from '../personalSettings'
import { dockingSettings, savedDockingSettings } from '../systemSettings'

export const hostInfoDock = {
  infoDockInit: sent({
    callback: 'JSInfoDock.initCallback',
    takes: [dockingSettings.wanted],
    answers: dataThenCode<SystemSettingRecord[]>(),
    right: 'k51',
  }),
  saveSystemSettings: called({
    takes: [z.array(savedDockingSettings.record).length(1)],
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
