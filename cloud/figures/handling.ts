import { workOrderState } from '@/contract/workOrders'
import type { Store } from '../store/store'
import { periodsOf, type Unit } from './periods'

const { unassigned, open, working, resolved } = workOrderState

/** How long something took: under 1, 1 to under 12, 12 to under 24, 24 to 72, and over 72 hours. */
const HOUR = 3_600_000
const bandOf = (span: string) => `CASE WHEN ${span} < ${HOUR} THEN 0 WHEN ${span} < ${12 * HOUR} THEN 1
  WHEN ${span} < ${24 * HOUR} THEN 2 WHEN ${span} <= ${72 * HOUR} THEN 3 ELSE 4 END`

const average = (span: string) => `CAST(round(coalesce(avg(${span}), 0) / 1000) AS INTEGER)`

/**
 * Work orders and left messages that were made in a period, as they stand now: `t` is their row, with `span`, the time
 * in milliseconds until whoever handled it last was done, and of work orders `firstspan` until the first answer.
 */
const sources = {
  workOrders: {
    rows: `SELECT w.*,
        (SELECT span FROM work_order_replies r WHERE r.workorderid = w.id AND r.isfirst = 1 LIMIT 1) AS firstspan,
        iif(w.state = ${resolved}, (
          SELECT span FROM work_order_resolutions r WHERE r.workorderid = w.id ORDER BY id DESC LIMIT 1
        ), NULL) AS span
      FROM work_orders w`,
    figures: {
      total: 'count(*)',
      resolved: `sum(t.state = ${resolved})`,
      unresolved: `sum(t.state <> ${resolved})`,
      /** Not resolved by the time at which it was due. */
      overdue: 'sum(t.expiretime > 0 AND t.expiretime < coalesce(t.createtime + t.span, @now))',
      unassigned: `sum(t.state = ${unassigned})`,
      open: `sum(t.state = ${open})`,
      working: `sum(t.state = ${working})`,
      answered: 'count(t.firstspan)',
      handled: 'count(t.span)',
      /** In whole seconds. */
      firstResponse: average('t.firstspan'),
      handling: average('t.span'),
    },
  },
  leaveMessages: {
    rows: `SELECT m.*, iif(m.status > 1, (
        SELECT span FROM leave_settlements r WHERE r.leaveid = m.id ORDER BY id DESC LIMIT 1
      ), NULL) AS span FROM leave_messages m`,
    figures: {
      total: 'count(*)',
      pending: 'sum(t.status = 0)',
      processing: 'sum(t.status = 1)',
      processed: 'sum(t.status = 2)',
      noAction: 'sum(t.status = 3)',
      handled: 'count(t.span)',
      /** In whole seconds: all together, and on average. */
      handlingTime: 'CAST(round(total(t.span) / 1000) AS INTEGER)',
      handling: average('t.span'),
    },
  },
} as const

type Sources = typeof sources
type Source = keyof Sources
type Counts<From extends Source> = Record<keyof Sources[From]['figures'], number>

export interface HandlingWanted {
  begin: number
  end: number
  now: number
  channels?: readonly number[]
  /** Of work orders alone. */
  templates?: readonly number[]
  assigned?: readonly number[]
  creators?: readonly number[]
}

const columns = {
  channels: 'accessway',
  templates: 'tmplateid',
  assigned: 'assignedoid',
  creators: 'creator',
}

function found(from: Source, wanted: HandlingWanted) {
  const lists = Object.entries(columns).filter(([name]) => wanted[name as keyof typeof columns]?.length)
  const parts = lists.map(([name, column]) => ` AND t.${column} IN (SELECT value FROM json_each(@${name}))`)
  const values = Object.fromEntries(
    lists.map(([name]) => [name, JSON.stringify(wanted[name as keyof typeof columns])]),
  )
  return {
    sql: `FROM (${sources[from].rows}) t WHERE t.createtime >= @begin AND t.createtime < @end${parts.join('')}`,
    values: { begin: wanted.begin, end: wanted.end, now: wanted.now, ...values },
  }
}

const counted = (from: Source) =>
  Object.entries(sources[from].figures)
    .map(([name, sql]) => `coalesce(${sql}, 0) AS ${name}`)
    .join(', ')

/** All figures of work orders or left messages together, or with `by` a row for each value of a column. */
export function countHandled<From extends Source>(
  store: Store,
  from: From,
  wanted: HandlingWanted,
): Counts<From> {
  const { sql, values } = found(from, wanted)
  return store.statement(`SELECT ${counted(from)} ${sql}`).get(values) as Counts<From>
}

/** A row for each channel, agent or whoever made it. */
export function countHandledBy<From extends Source>(
  store: Store,
  from: From,
  by: 'accessway' | (From extends 'workOrders' ? 'assignedoid' | 'creator' | 'handleroid' : never),
  wanted: HandlingWanted,
): (Counts<From> & { key: number })[] {
  const { sql, values } = found(from, wanted)
  return store
    .statement(`SELECT t.${by} AS key, ${counted(from)} ${sql} GROUP BY 1 ORDER BY total DESC, 1`)
    .all(values) as (Counts<From> & { key: number })[]
}

/** The same for each hour, day or week in which they were made. */
export const handledTrend = <From extends Source>(
  store: Store,
  from: From,
  wanted: HandlingWanted,
  unit: Unit,
): (Counts<From> & { time: string })[] =>
  periodsOf(wanted, unit).map(({ time, begin, end }) => ({
    time,
    ...countHandled(store, from, { ...wanted, begin, end }),
  }))

/** How many fall into each of the five bands by `span` or `firstspan`. */
export function handledBands(
  store: Store,
  from: Source,
  wanted: HandlingWanted,
  span: 'span' | 'firstspan' = 'span',
): number[] {
  const { sql, values } = found(from, wanted)
  const rows = store
    .statement(
      `SELECT ${bandOf(`t.${span}`)} AS band, count(*) AS count ${sql} AND t.${span} IS NOT NULL GROUP BY 1`,
    )
    .all(values) as { band: number; count: number }[]
  const bands = [0, 0, 0, 0, 0]
  for (const { band, count } of rows) bands[band] = count
  return bands
}
