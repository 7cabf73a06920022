import { workOrderState } from '@/contract/workOrders'
import type { Store } from '@/cloud/ground/store/store'
import { periodsOf, type Unit } from './periods'

const { unassigned, open, working, resolved } = workOrderState

/** How long something took: under 1, 1 to under 12, 12 to under 24, 24 to 72, and over 72 hours. */
const HOUR = 3_600_000
const bandOf = (span: string) => `CASE WHEN ${span} < ${HOUR} THEN 0 WHEN ${span} < ${12 * HOUR} THEN 1
  WHEN ${span} < ${24 * HOUR} THEN 2 WHEN ${span} <= ${72 * HOUR} THEN 3 ELSE 4 END`

const average = (span: string) => `CAST(round(coalesce(avg(${span}), 0) / 1000) AS INTEGER)`

/**
 * Work orders and left messages that were made in a period, as they stand now: `t` is their row, `done.span` the time in
 * milliseconds until whoever handled it last was done, and `answer.span` until the first answer to a work order.
 */
const sources = {
  workOrders: {
    rows: `work_orders t
      LEFT JOIN work_order_replies answer ON answer.id =
        (SELECT id FROM work_order_replies WHERE workorderid = t.id AND isfirst = 1 LIMIT 1)
      LEFT JOIN work_order_resolutions done ON t.state = ${resolved}
        AND done.id = (SELECT max(id) FROM work_order_resolutions WHERE workorderid = t.id)`,
    figures: {
      total: 'count(*)',
      resolved: `sum(t.state = ${resolved})`,
      unresolved: `sum(t.state <> ${resolved})`,
      /** Not resolved by the time at which it was due. */
      overdue: 'sum(t.expiretime > 0 AND t.expiretime < coalesce(t.createtime + done.span, @now))',
      unassigned: `sum(t.state = ${unassigned})`,
      open: `sum(t.state = ${open})`,
      working: `sum(t.state = ${working})`,
      answered: 'count(answer.span)',
      handled: 'count(done.span)',
      /** In whole seconds. */
      firstResponse: average('answer.span'),
      handling: average('done.span'),
    },
  },
  leaveMessages: {
    rows: `leave_messages t LEFT JOIN leave_settlements done ON t.status > 1
      AND done.id = (SELECT max(id) FROM leave_settlements WHERE leaveid = t.id)`,
    figures: {
      total: 'count(*)',
      pending: 'sum(t.status = 0)',
      processing: 'sum(t.status = 1)',
      processed: 'sum(t.status = 2)',
      noAction: 'sum(t.status = 3)',
      handled: 'count(done.span)',
      /** In whole seconds: all together, and on average. */
      handlingTime: 'CAST(round(total(done.span) / 1000) AS INTEGER)',
      handling: average('done.span'),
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
    sql: `FROM ${sources[from].rows} WHERE t.createtime >= @begin AND t.createtime < @end${parts.join('')}`,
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

/** How many fall into each of the five bands, by the time until they were done or answered. */
export function handledBands<From extends Source>(
  store: Store,
  from: From,
  wanted: HandlingWanted,
  until: From extends 'workOrders' ? 'answer' | 'done' : 'done',
): number[] {
  const { sql, values } = found(from, wanted)
  const rows = store
    .statement(
      `SELECT ${bandOf(`${until}.span`)} AS band, count(*) AS count ${sql} AND ${until}.span IS NOT NULL GROUP BY 1`,
    )
    .all(values) as { band: number; count: number }[]
  const bands = [0, 0, 0, 0, 0]
  for (const { band, count } of rows) bands[band] = count
  return bands
}
