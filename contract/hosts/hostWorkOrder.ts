import { bare, bareCode, codeAndData, codeAndFields, codeOnly, uploaded } from '../answers'
import { later, sent } from '../operation'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

export const hostWorkOrder = {
  getInitData: later.sent('last', codeAndFields(1)),
  getMessageList: later.sent('last', codeAndFields(1)),
  addWorkOrderMessage: later.sent('last', codeAndFields(1)),
  addWorkOrder: later.sent('last', codeAndFields(1)),
  updateWorkOrder: later.sent('last', codeAndFields(1)),
  updateWorkOrderProcessed: later.sent('last', codeAndFields(1)),
  workorderExport: later.sent('last', bareCode()),
  workorderDownLoad: later.sent('last', bareCode()),
  uploadImage: later.called(uploaded()),
  workUploadFile: later.called(uploaded()),

  workorderFastreply: later.sent('last', bare()),
  workorderFastreplySearch: later.called(bare()),
  workorderGetFastreply: later.called(bare()),

  workOrderGetCustomers: later.sent('last', codeAndFields(1)),
  crmAddCustomer: later.sent('last', codeAndFields(1)),
  crmGetSingleCustomer: later.sent('JSWorkOrder.getCRMInfoCompleted', codeAndFields(1)),
  saveCRMInfo: later.called(codeOnly()),
  tagCustomer: later.called(codeOnly()),
  unTagcustomer: later.called(codeOnly()),

  getParams: sent({
    callback: 'last',
    takes: [wantedSettings],
    answers: codeAndData<SystemSettingRecord[]>(1),
  }),
  saveParams: sent({ callback: 'last', takes: [savedSettings], answers: codeOnly(1) }),

  getFieldList: later.sent('last', codeAndFields(1)),
  addField: later.sent('last', codeAndFields(1)),
  updateField: later.sent('last', codeAndFields(1)),
  updateFieldByState: later.sent('last', codeAndFields(1)),
  getTemplateList: later.sent('last', codeAndFields(1)),
  addTemplate: later.sent('last', codeAndFields(1)),
  updateTemplate: later.sent('last', codeAndFields(1)),
  updateTemplateBySeq: later.sent('last', codeAndFields(1)),
  deleteTemplate: later.sent('last', codeAndFields(1)),
}
