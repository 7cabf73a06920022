/*
 * Declares a ready signal, the saving of one setting, and the reading of two logs. Both logs
 * answer with the same page type around a different entry type, and both need `k58`. So does the
 * login log's export, the one operation here marked `byHost`.
 */
import { bareCode, codeOnly, errorCodeAndData } from '../answers'
import {
  loginLogExport,
  loginLogQuery,
  operationRecordQuery,
  type LoginLogEntry,
  type LogPage,
  type OperationRecord,
} from '../logs'
import { called, sent } from '../operation'
import { savedSetting } from '../settingRecords'

export const hostSettings = {
  pageReady: sent({ callback: 'JSSettings.ready', answers: bareCode() }),
  saveSettingWith: called({ takes: [savedSetting], answers: codeOnly() }),

  logGetLoginLogData: sent({
    callback: 'last',
    takes: [loginLogQuery],
    answers: errorCodeAndData<LogPage<LoginLogEntry>>(),
    right: 'k58',
  }),
  /** 1 done, 2 nothing matches. */
  logLoginLogExport: sent({
    callback: 'last',
    takes: [loginLogExport],
    answers: bareCode(1),
    right: 'k58',
    byHost: true,
  }),
  logGetOperateRecordsData: sent({
    callback: 'last',
    takes: [operationRecordQuery],
    answers: errorCodeAndData<LogPage<OperationRecord>>(),
    right: 'k58',
  }),
}
