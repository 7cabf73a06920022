import { bareCode, codeAndData, codeThenData, dataThenCode } from '../answers'
import { called, later, sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostPreventMalicious = {
  blackListPage: later.sent('JSPreventMalicious.blackListCallback', codeThenData()),
  delBlackList: later.sent('JSPreventMalicious.delblackListCallback', bareCode()),
  batchdelBlackList: later.sent('JSPreventMalicious.batchdelblackListCallback', bareCode()),
  ipBlackPage: later.sent('JSPreventMalicious.ipblacklistCallback', codeThenData()),
  addIpBlack: later.sent('JSPreventMalicious.addipblackCallback', bareCode()),
  editIpBlack: later.sent('JSPreventMalicious.editipblackCallback', bareCode()),
  delIpBlack: later.sent('JSPreventMalicious.delipblackCallback', bareCode()),
  batchdelIpBlack: later.sent('JSPreventMalicious.batchdelipblackCallback', bareCode()),

  antiBlockInit: sent({
    callback: 'JSPreventMalicious.antiBlockInitCallback',
    takes: [wantedSettings],
    answers: dataThenCode<SystemSettingRecord[]>(),
  }),
  saveSystemSettings: called({ takes: [savedSettings], answers: codeAndData<SystemSettingRecord[]>() }),
}
