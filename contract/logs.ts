import { z } from 'zod'
import { id, jsonText, numeric, text, time } from './schemas'

/** A page of a log; `count` is the number of rows that match in all. */
export interface LogPage<Row> {
  list: Row[]
  count: number
  size: number
  page: number
}

export interface LoginLogEntry {
  id: number
  createtime: number
  operatorid: number
  /** The agent's status at the sign-in. */
  status: number
  ip: string
  iplocation: string
  /** 0 desktop, 1 and 2 mobile, 3 WeCom, 4 web page. */
  devicetype: number
}

/** What an agent did, as operation records tell it. */
export const operationKind = {
  addAgent: 100,
  deleteAgent: 101,
  editAgent: 102,
  forceOutAgent: 103,
  exportHistory: 104,
  exportReport: 105,
  exportCustomers: 106,
  exportWorkOrders: 107,
  readHiddenData: 108,
  resetPassword: 109,
  addGroup: 110,
  editGroup: 111,
  deleteGroup: 112,
  addRole: 113,
  editRole: 114,
  deleteRole: 115,
  addAccount: 116,
  removeAccount: 117,
} as const
export type OperationKind = (typeof operationKind)[keyof typeof operationKind]

export interface OperationRecord {
  id: number
  actiontype: number
  operatorid: number
  createtime: number
  iplocation: string
  devicetype: number
  /** {name, kind} as JSON text. */
  content: string
}

const page = { page: numeric, size: numeric.pipe(z.int().min(1).max(1_000)) }
const day = z.iso.date()

export const loginLogFilter = z.object({
  timebeginString: day,
  timeendString: day,
  timebegin: time,
  timeend: time,
  search: z.object({
    operatorids: z.array(id).max(1_000).optional(),
    /** "-1" and nothing: every status. */
    status: text(4).optional(),
  }),
})
export type LoginLogFilter = z.output<typeof loginLogFilter>
export const loginLogQuery = loginLogFilter.extend(page)

const names = z.array(text(100)).max(20)

/** The sign-ins that a filter finds, with the words of the screen: the names of codes, and the titles by field. */
export const loginLogSheet = z.object({
  name: text(200, 1),
  status: names,
  data: loginLogFilter,
  devicetype: names,
  title: z.record(text(50), text(100)),
})
export type LoginLogSheet = z.output<typeof loginLogSheet>

/** The same as pages pass it: everything is text. */
export const loginLogExport = loginLogSheet.extend({
  status: jsonText(names),
  data: jsonText(loginLogFilter),
  devicetype: jsonText(names),
  title: jsonText(loginLogSheet.shape.title),
})

export const operationRecordQuery = z.object({
  ...page,
  timebegin: time,
  timeend: time,
  oid: id.or(z.literal('')).optional(),
  actiontype: text(4).optional(),
})
