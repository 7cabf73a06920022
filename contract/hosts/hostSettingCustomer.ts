/*
 * Declares the operations on customer tags and their groups, plus two reads of stored settings.
 * Each tag operation asks for the same right, while the two setting reads name none. The tag
 * operations share three answer shapes: the whole tag set, the id of what was added, or no data.
 */
import { errorCodeAndData } from '../answers'
import {
  changedCustomerTag,
  namedTagGroup,
  newCustomerTag,
  tagGroupName,
  tagId,
  tagPlaces,
  type CustomerTagSet,
} from '../customerTags'
import { sent } from '../operation'
import { wantedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

/**
 * Also the answer of `crmBatchUpdateSort`: a reorder is typed to return the whole set, where the
 * other changes return an id or nothing.
 */
const tags = errorCodeAndData<CustomerTagSet>()
const added = errorCodeAndData<{ id: number }>()
const done = errorCodeAndData<void>()
const right = 'k53'

export const hostSettingCustomer = {
  crmReady: sent({ callback: 'last', answers: tags, right }),
  crmGetTagAndGroup: sent({ callback: 'last', answers: tags, right }),
  crmAddTagGroup: sent({ callback: 'last', takes: [tagGroupName], answers: added, right }),
  crmUpdateTagGroup: sent({ callback: 'last', takes: [namedTagGroup], answers: done, right }),
  crmDelTagGroup: sent({ callback: 'last', takes: [tagId], answers: done, right }),
  crmAddTag: sent({ callback: 'last', takes: [newCustomerTag], answers: added, right }),
  crmUpdateTag: sent({ callback: 'last', takes: [changedCustomerTag], answers: done, right }),
  crmDelTag: sent({ callback: 'last', takes: [tagId], answers: done, right }),
  crmBatchUpdateSort: sent({ callback: 'last', takes: [tagPlaces], answers: tags, right }),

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
