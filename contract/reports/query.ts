import { z } from 'zod'
import { id, namedDays, numeric, text, time } from '../schemas'

/** Numbers as texts, as the chips of a report hold them. */
export const ids = z.array(id).max(10_000).optional()

/** What a report is narrowed by; a key stands there only while its chip holds something. */
export const reportSearch = z.object({
  stagids: ids,
  /** Agents and AI employees; together they mean either. */
  firstchatoid: ids,
  firstchatrid: ids,
  /** 1 excellent to 5 access only. */
  sessiontype: ids,
  /** Countries, and cities of China without "市". */
  area: z.array(text(100)).max(1_000).optional(),
  /** "1" with a lead, "0" without, "-1" either. */
  clued: z.enum(['-1', '0', '1']).optional(),
  /** "0" computers, "1" phones, "-1" either. */
  chatdevice: z.enum(['-1', '0', '1']).optional(),
  /** Accounts of channels, and the codes of channels that are chosen whole: what came by either counts. */
  appid: ids,
  accessway: ids,
})
export type ReportSearch = z.output<typeof reportSearch>

/** The period of a report, to the end of its last second. */
export const reportPeriod = { timebegin: time, timeend: time, ...namedDays }

/** Weeks, days or hours. */
export const granularity = { week: '0', day: '1', hour: '2' } as const
export type Granularity = (typeof granularity)[keyof typeof granularity]
/** Without one: by day. */
export const reportType = z.enum(Object.values(granularity)).default(granularity.day)

/** Which conversations count for an agent: who was the first, took part, or was the only one. */
export const receptionBasis = { first: '0', any: '1', alone: '2' } as const

/** Rows of agents and AI employees stand in one list; ids of agents have six digits, beginning with a 2. */
export const isRobot = (operatorid: number | string): boolean => Number(operatorid) < 200_000

/** What the reports of the agents' work are asked with. */
export const serviceReport = z.object({
  ...reportPeriod,
  search: reportSearch,
  wltype: z.enum(Object.values(receptionBasis)).default(receptionBasis.first),
  wloprids: z.array(numeric).max(10_000).optional(),
  robotids: z.array(numeric).max(10_000).optional(),
})
export type ServiceReport = z.output<typeof serviceReport>

/** A table as the screen shows it: titles by field, in the order of the columns, and the texts of each row. */
export const reportSheet = z.object({
  name: text(300, 1),
  heads: z.record(text(50), text(200)),
  list: z.array(z.record(text(50), text(5_000))).max(1_100),
  /** The day of each row, "YYYY-MM-DD", where the first column names it. */
  days: z.array(z.iso.date()).optional(),
})
export type ReportSheet = z.output<typeof reportSheet>

/** What reports with a trend are asked with; `type` says how fine that is. */
export const trended = { ...reportPeriod, search: reportSearch, type: reportType }
