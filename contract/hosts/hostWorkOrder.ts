/*
 * Declares everything the work order pages ask for: the orders and their messages, files, quick
 * replies, customers, stored settings, and the fields and templates that orders are built from.
 * Most operations are made with `sent` and the callback `last`; those made with `called` name no
 * callback. The four that save or pick a file are marked `byHost`. Entries differ mainly in the
 * schema they take and in the helper that types the answer, so those two are what to check when
 * one is copied.
 */
import { z } from 'zod'
import { bare, bareCode, codeAndData, codeAndFields, codeOnly, uploaded } from '../answers'
import { customerChange, customerTag, type Customer, type NewerField } from '../customer'
import { called, sent } from '../operation'
import type { FastReply, FastReplyPage } from '../quickReplies'
import { flag, id, jsonText, numeric, text, url, visitorid } from '../schemas'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'
import { pastedFile } from '../uploads'
import {
  type FoundCustomers,
  type WorkOrderFile,
  type WorkOrderMessage,
  type WorkOrderPage,
  type WorkOrderRefusal,
  type WorkOrderStream,
} from '../workOrders'
import {
  customerSearch,
  newCustomer,
  newOrderMessage,
  newWorkOrder,
  workOrderChange,
  workOrderExport,
  workOrderQuery,
} from '../workOrderRequests'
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

/**
 * The right for working with orders, also asked for by the quick replies and by finding, adding or
 * reading a customer from an order. It doesn't cover the whole table: exporting needs `k20`,
 * changing a customer `k8`, tagging one `k12`, and fields and templates `k54`.
 */
const ORDERS = 'k18'

/**
 * `getParams` and `saveParams` name no right here. `updateWorkOrderProcessed` takes 1 to 200 ids
 * in one request, so an empty list is refused and 201 orders need two requests. In
 * `getMessageList`, `msgtype` must be one of the strings `0`, `1` and `2`; the number 1 doesn't
 * match. `getTemplateList` shares its name with an operation in `hostStatistic`, but that one is
 * made with `called`, needs `k30` and returns only ids and names, while this one returns whole
 * templates under `k54`. `crmGetSingleCustomer` is the one `sent` entry whose callback isn't
 * `last`.
 */
export const hostWorkOrder = {
  getInitData: sent({
    callback: 'last',
    takes: [workOrderQuery],
    answers: codeAndFields<WorkOrderPage>(1),
    right: ORDERS,
  }),
  addWorkOrder: sent({
    callback: 'last',
    takes: [newWorkOrder],
    answers: codeOnly<WorkOrderRefusal>(1),
    right: ORDERS,
  }),
  updateWorkOrder: sent({
    callback: 'last',
    takes: [workOrderChange],
    /** `reminder` tells that it was an escalation. */
    answers: codeAndData<{ reminder?: 1 }>(1),
    right: ORDERS,
  }),
  updateWorkOrderProcessed: sent({
    callback: 'last',
    takes: [z.object({ ids: jsonText(z.array(id).min(1).max(200)) })],
    /** `failed` are those that aren't resolved, where others may be. */
    answers: codeOnly<{ failed: number[] }>(1),
    right: ORDERS,
  }),

  getMessageList: sent({
    callback: 'last',
    takes: [z.object({ id, accessway: numeric, msgtype: z.enum(['0', '1', '2']) })],
    answers: codeAndFields<WorkOrderStream>(1),
    right: ORDERS,
  }),
  addWorkOrderMessage: sent({
    callback: 'last',
    takes: [newOrderMessage],
    answers: codeAndFields<WorkOrderMessage & { workorderid: number }>(1),
    right: ORDERS,
  }),

  /** The answer comes when the file is saved; `exportError` hears that there is nothing to export. */
  workorderExport: sent({
    callback: 'last',
    takes: [workOrderExport],
    answers: bareCode(),
    right: 'k20',
    byHost: true,
  }),
  workorderDownLoad: sent({
    callback: 'last',
    takes: [z.object({ url, name: text(1_000) })],
    answers: bareCode(),
    right: ORDERS,
    byHost: true,
  }),
  /** Without a file the agent picks one. */
  uploadImage: called({
    takes: [flag, flag, pastedFile.optional()],
    answers: uploaded(),
    right: ORDERS,
    byHost: true,
  }),
  workUploadFile: called({ answers: uploaded<WorkOrderFile>(), right: ORDERS, byHost: true }),

  workorderFastreply: sent({ callback: 'last', answers: bare<FastReplyPage>(), right: ORDERS }),
  workorderFastreplySearch: called({
    takes: [text(200)],
    answers: bare<FastReplyPage>(),
    right: ORDERS,
  }),
  workorderGetFastreply: called({ takes: [id], answers: bare<FastReply | null>(), right: ORDERS }),

  workOrderGetCustomers: sent({
    callback: 'last',
    takes: [customerSearch],
    answers: codeAndFields<FoundCustomers>(1),
    right: ORDERS,
  }),
  crmAddCustomer: sent({ callback: 'last', takes: [newCustomer], answers: codeOnly(1), right: ORDERS }),
  crmGetSingleCustomer: sent({
    callback: 'JSWorkOrder.getCRMInfoCompleted',
    takes: [z.object({ visitorid })],
    answers: codeAndFields<{ customer: Customer }>(1),
    right: ORDERS,
  }),
  saveCRMInfo: called({ takes: [customerChange], answers: codeOnly<NewerField>(), right: 'k8' }),
  tagCustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
  unTagcustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),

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
