import { errorCodeAndData } from '../answers'
import { later } from '../operation'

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
  crmGetParameter: later.sent('last', errorCodeAndData()),
  crmGetParameters: later.sent('last', errorCodeAndData()),
}
