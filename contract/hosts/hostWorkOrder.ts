import { z } from 'zod'
import { bare, bareCode, codeAndData, codeAndFields, codeOnly, uploaded } from '../answers'
import { later, sent } from '../operation'
import { numeric } from '../schemas'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import {
  changedField,
  changedTemplate,
  fieldState,
  newField,
  newTemplate,
  templatePlaces,
  type SettingRefusal,
  type WorkOrderField,
  type WorkOrderTemplate,
} from '../workOrderTemplates'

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

  getFieldList: sent({
    callback: 'last',
    takes: [z.object({ state: fieldState })],
    answers: codeAndFields<{ list: WorkOrderField[] }>(1),
    right: 'k54',
  }),
  addField: sent({
    callback: 'last',
    takes: [newField],
    answers: codeOnly<SettingRefusal>(1),
    right: 'k54',
  }),
  updateField: sent({ callback: 'last', takes: [changedField], answers: codeOnly(1), right: 'k54' }),
  updateFieldByState: sent({
    callback: 'last',
    takes: [z.object({ id: numeric, state: fieldState })],
    answers: codeOnly<SettingRefusal>(1),
    right: 'k54',
  }),
  getTemplateList: sent({
    callback: 'last',
    takes: [z.object({})],
    answers: codeAndFields<{ list: WorkOrderTemplate[] }>(1),
    right: 'k54',
  }),
  addTemplate: sent({
    callback: 'last',
    takes: [newTemplate],
    answers: codeOnly<SettingRefusal>(1),
    right: 'k54',
  }),
  updateTemplate: sent({ callback: 'last', takes: [changedTemplate], answers: codeOnly(1), right: 'k54' }),
  updateTemplateBySeq: sent({
    callback: 'last',
    takes: [z.object({ ids: templatePlaces })],
    answers: codeOnly(1),
    right: 'k54',
  }),
  deleteTemplate: sent({
    callback: 'last',
    takes: [z.object({ id: numeric })],
    answers: codeOnly(1),
    right: 'k54',
  }),
}
