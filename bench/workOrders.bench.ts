/*
 * Fills a temporary database with a hundred thousand work orders and measures how finding a page
 * of them compares with a query written by hand. Each case holds both forms, a search for
 * `findWorkOrders` and a bare condition for `bareQuery`. Both run once and must agree before
 * `besideBare` gets them, so a comparison of two different results never becomes a measurement.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { OrderScope } from '@/contract/workOrders'
import type { WorkOrderCondition } from '@/contract/workOrderRequests'
import { workOrderQuery } from '@/contract/workOrderRequests'
import { findOrder, type OrderReader } from '@/cloud/crm/workOrders/access'
import { findWorkOrders } from '@/cloud/crm/workOrders/list'
import { openService } from '@/cloud/service'
import type { Store } from '@/cloud/ground/store/store'
import { besideBare, type Measurement } from './measure'

const ORDERS = 100_000
const AGENTS = 50
const DAY = 86_400_000
/**
 * Taken once, so that the filled rows and the date case count from the same moment. Order n is
 * created (100,000 - n) * 5 minutes before it: the last one right now, the first about 347 days
 * ago.
 */
const now = Date.now()

/** Each order a few minutes after the one before, given to one of the agents, and copied to another. */
const FILL = `INSERT INTO work_orders (orderno, tmplateid, description, state, priority, creator, assignedoid, assignedgid,
    handleroid, ccids, followids, visitorid, accessway, attachment, extra, createtime, expiretime)
  WITH RECURSIVE n (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM n WHERE n < ${ORDERS})
  SELECT printf('%08d', n), 1 + n % 5, 'Broken leg ' || n, CASE WHEN n % 21 THEN 3 ELSE n / 21 % 3 END, n % 4,
    1 + n % ${AGENTS}, 1 + n * 7 % ${AGENTS}, 1 + n % 5, 1 + n * 7 % ${AGENTS}, CAST(1 + n * 3 % ${AGENTS} AS TEXT), '',
    '', 0, '', '[]', ${now} - (${ORDERS} - n) * 300000, 0 FROM n`

interface Case {
  name: string
  scope: OrderScope
  search?: WorkOrderCondition[]
  seesAll?: false
  /** The same by hand: the shortest way that the indexes allow. */
  bare: string
}

/**
 * The conditions stand for agent 3 in group 3, the reader that the measuring loop builds; change
 * them together. A group counts only where no agent is assigned.
 */
const own =
  'state = 0 OR creator = 3 OR assignedoid = 3 OR handleroid = 3 OR (assignedoid = 0 AND assignedgid = 3)'
const copies = 'SELECT workorderid FROM work_order_agents WHERE agentid = 3'
/**
 * The bare forms show what the search types have to do: 3 keeps the listed values, 4 drops them,
 * and 7 with a date 90 days back begins at the local midnight of the day after.
 */
const cases: Case[] = [
  { name: 'all', scope: 0, bare: '' },
  { name: 'waiting for the agent', scope: 2, bare: 'assignedoid = 3 AND state IN (1, 2)' },
  { name: 'copied to the agent', scope: 3, bare: `id IN (${copies} AND part = 'ccids')` },
  {
    name: 'by state, priority and agents',
    scope: 7,
    search: [
      { name: 'state', type: 3, value: '1,2' },
      { name: 'priority', type: 3, value: '2,3' },
      { name: 'assignedoid', type: 4, value: '1,2' },
    ],
    bare: 'state IN (1, 2) AND priority IN (2, 3) AND assignedoid NOT IN (1, 2)',
  },
  {
    name: 'by date',
    scope: 7,
    search: [{ name: 'createtime', type: 7, value: now - 90 * DAY }],
    bare: `createtime >= ${new Date(now - 89 * DAY).setHours(0, 0, 0, 0)}`,
  },
  { name: 'that concern the agent', scope: 0, seesAll: false, bare: `${own} OR id IN (${copies})` },
]

/**
 * An empty condition leaves out WHERE altogether. The twenty newest rows are loaded one by one
 * through `findOrder`, so that this side returns orders too and not merely ids.
 */
function bareQuery(store: Store, where: string) {
  const from = `FROM work_orders ${where && `WHERE ${where}`}`
  const total = store.statement(`SELECT count(*) ${from}`).pluck().get() as number
  const ids = store.statement(`SELECT id ${from} ORDER BY id DESC LIMIT 20`).pluck().all() as number[]
  return { total, rows: ids.map((id) => findOrder(store, id)) }
}

/** How much longer than the bare query a page of a hundred thousand work orders takes. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'orders-'))
  const service = openService({ folder, address: 'http://127.0.0.1:1/' })
  const { store } = service.office
  store.statement(FILL).run()
  // Has to follow the fill: SQLite's planner gets its statistics from the rows that are there now.
  store.statement('ANALYZE').run()

  const measurements: Measurement[] = []
  for (const { name, scope, search = [], seesAll = true, bare } of cases) {
    const reader: OrderReader = { id: 3, groups: [3], seesAll }
    const query = workOrderQuery.parse({ scope, search, page: 1, size: 20, total: 0 })
    const find = () => findWorkOrders(store, { ...query, reader })
    const [found, expected] = [find(), bareQuery(store, bare)]
    // Index 19 is the last row of a full page, so an equal count and an equal twentieth id speak
    // for the same order and conditions. With fewer than twenty matches only the counts are
    // compared. A case that finds nothing is refused as well.
    if (!found.count || found.count !== expected.total || found.workorders[19]?.id !== expected.rows[19]?.id)
      throw new Error(`The bare query ${name} finds something else`)
    const title = `Work orders ${name}, ${found.count} found`
    measurements.push(...(await besideBare(title, find, () => bareQuery(store, bare))))
  }
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return measurements
}
