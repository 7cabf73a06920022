/*
 * Describes the calls of the customer list: loading pages of it, refreshing one customer, moving
 * customers into or out of the public pool, exporting, deleting, editing and tagging. Loading
 * starts with `crmReady`, and later searches go through `crmGetCustomers`; both answer the same
 * kind of page, but to different callbacks.
 */
import { z } from 'zod'
import { bare, bareCode, codeAndFields, codeOnly } from '../answers'
import {
  customerChange,
  customerExport,
  customerIds,
  customerQuery,
  customerTag,
  type CustomerListPage,
  type ListedCustomer,
  type NewerField,
} from '../customer'
import { called, sent } from '../operation'
import { visitorid } from '../schemas'

/**
 * Picked from the full query, so the first load keeps the rules that later searches have for these
 * two fields, and a change in `customerQuery` reaches both.
 */
const first = customerQuery.pick({ size: true, scope: true })

/**
 * Batch changes address customers by `customerIds`, whereas the refresh of a single one goes by
 * `visitorid`; the two kinds of id aren't interchangeable. Editing and tagging reuse the shared
 * customer schemas.
 */
export const hostCustormer = {
  crmReady: sent({
    callback: 'JSCustomer.readyCallBack',
    takes: [first],
    answers: codeAndFields<CustomerListPage>(1),
    right: 'k13',
  }),
  crmGetCustomers: sent({
    callback: 'JSCustomer.buildTable',
    takes: [customerQuery],
    answers: codeAndFields<CustomerListPage>(1),
    right: 'k13',
  }),
  crmGetSingleCustomer: sent({
    callback: 'JSCustomer.getSingleCustomerCallBack',
    takes: [z.object({ visitorid })],
    answers: codeAndFields<{ customer: ListedCustomer }>(1),
    right: 'k13',
  }),
  /** 1 moves them into the public pool, 2 claims them from there. */
  crmBatchUpdateOwneroid: sent({
    callback: 'JSCustomer.batchUpdateCallBack',
    takes: [z.object({ ids: customerIds, type: z.literal([1, 2]) })],
    /** `failed` are those that stay with whom they belong to, where others may have changed. */
    answers: codeOnly<{ failed: number[] }>(1),
    right: 'k13',
  }),
  /** 1032: nothing matches. */
  crmExportData: sent({
    callback: 'last',
    takes: [customerExport],
    answers: bareCode(),
    right: 'k16',
    byHost: true,
  }),
  crmDel: called({ takes: [z.object({ ids: customerIds })], answers: bare(false), right: 'k17' }),
  saveCRMInfo: called({ takes: [customerChange], answers: codeOnly<NewerField>(), right: 'k8' }),
  tagCustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
  unTagcustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
}
