import { errorCodeAndData } from '../answers'
import { later, sent } from '../operation'
import { wantedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostSettingCustomer = {
  crmReady: later.sent('last', errorCodeAndData()),
  crmGetTagAndGroup: later.sent('last', errorCodeAndData()),
  crmAddTagGroup: later.sent('last', errorCodeAndData()),
  crmUpdateTagGroup: later.sent('last', errorCodeAndData()),
  crmDelTagGroup: later.sent('last', errorCodeAndData()),
  crmAddTag: later.sent('last', errorCodeAndData()),
  crmUpdateTag: later.sent('last', errorCodeAndData()),
  crmDelTag: later.sent('last', errorCodeAndData()),
  crmBatchUpdateSort: later.sent('last', errorCodeAndData()),

  crmGetParameter: sent({
    callback: 'last',
    takes: [wantedSetting],
    answers: errorCodeAndData<SystemSettingRecord>(),
  }),
  crmGetParameters: sent({
    callback: 'last',
    takes: [wantedSettings],
    answers: errorCodeAndData<SystemSettingRecord[]>(),
  }),
}
