/*
 * Compares the list of left messages with handwritten SQL on a temporary database, all in one
 * process and without HTTP. The data is generated by SQL from running numbers, so every run has
 * the same spread of agents, channels and states. For each case the two ways must agree before
 * they are timed in turn. Agent 3 is the reader throughout, and the count behind that agent's
 * badge is timed last, on the same data.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { leaveQuery, type LeaveSearch } from '@/contract/leaveMessages'
import { findLeaveMessages, leaveSession } from '@/cloud/crm/leaveMessages/list'
import { waitingFor } from '@/cloud/crm/leaveMessages/records'
import { openService } from '@/cloud/service'
import type { Store } from '@/cloud/ground/store/store'
import { besideBare, percentile, timed, type Measurement } from './measure'

/**
 * Message n is dated five minutes for each step that it lies before the last one, so the whole
 * table reaches back about 347 days and the window of the case by days falls well inside it.
 */
const MESSAGES = 100_000
const VISITORS = 40_000
/**
 * Message n goes to agent 1 + n * 7 % 50. As 7 and 50 share no divisor, each agent gets exactly
 * 2,000 messages; agent 3 gets numbers 36, 86, 136 and so on.
 */
const AGENTS = 50
const RUNS = 50
const DAY = 86_400_000
const now = Date.now()

/**
 * The head of a statement that counts from 1 up to `count`, to be followed by a SELECT from `n`.
 * With 3 it yields 1, 2 and 3; the first row comes without a test, so 0 would still yield 1.
 */
const numbers = (count: number) =>
  `WITH RECURSIVE n (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM n WHERE n < ${count})`

/** Each a few minutes after the one before, given to one of the agents; every third was answered by another one too. */
const FILL = [
  `INSERT INTO roles (id, rolename, isadmin, permissions) VALUES (1, 'all', 0, 'k21')`,
  `INSERT INTO agents (id, operatorname, password, roleid, groupid, groupids, createtime)
    ${numbers(AGENTS)} SELECT n, 'agent' || n, '', 1, 1 + n % 5, '[' || (1 + n % 5) || ']', '' FROM n`,
  `INSERT INTO visitors (visitorid, accessway, nickname) ${numbers(VISITORS)}
    SELECT 'v' || n, CASE n % 4 WHEN 0 THEN 108 ELSE 100 END, 'Visitor ' || n FROM n`,
  `INSERT INTO leave_messages (sessionid, visitorid, accessway, status, operatorid, lastmsg, createtime, settledtime)
    ${numbers(MESSAGES)} SELECT 's' || n, 'v' || (1 + n % ${VISITORS}), CASE n % 4 WHEN 0 THEN 108 ELSE 100 END,
      CASE WHEN n % 21 THEN 2 + n % 2 ELSE n / 21 % 2 END, 1 + n * 7 % ${AGENTS}, 'Is it back?',
      ${now} - (${MESSAGES} - n) * 300000, 0 FROM n`,
  `INSERT INTO leave_agents (agentid, leaveid, handles, replied) SELECT operatorid, id, 1, id % 2 FROM leave_messages`,
  `INSERT INTO leave_agents (agentid, leaveid, handles, replied)
    SELECT 1 + operatorid % ${AGENTS}, id, 0, 1 FROM leave_messages WHERE id % 3 = 0`,
]

interface Case {
  name: string
  search?: Partial<LeaveSearch>
  /**
   * Left out, the reader sees everything; only the case that sets it is limited to what concerns
   * agent 3.
   */
  seesAll?: false
  /** The same by hand: the shortest way that the indexes allow. */
  bare: string
}

/**
 * Left open at its end, so that a case can add `AND handles` or `AND replied` before it closes the
 * bracket. The 3 has to match the agent in the searches and the reader's id below.
 */
const own = 'SELECT leaveid FROM leave_agents WHERE agentid = 3'
/**
 * The case by days counts whole local days: a `timeend` at 15:00 on the 10th becomes an exclusive
 * bound at midnight before the 11th.
 */
const cases: Case[] = [
  { name: 'all', bare: '' },
  { name: 'all, the oldest first', search: { order: '0' }, bare: '' },
  {
    name: 'waiting for the agent',
    search: { status: '0', oids: '3' },
    bare: `WHERE status = 0 AND id IN (${own} AND handles)`,
  },
  { name: 'answered by the agent', search: { oid: 3 }, bare: `WHERE id IN (${own} AND replied)` },
  {
    name: 'settled by the agent',
    search: { status: '2', oids: '3' },
    bare: `WHERE status = 2 AND id IN (${own} AND handles)`,
  },
  { name: 'in progress', search: { status: '1' }, bare: 'WHERE status = 1' },
  {
    name: 'by channel and days',
    search: { accessway: '108', timebegin: now - 90 * DAY, timeend: now - 30 * DAY },
    bare: `WHERE accessway = 108 AND createtime >= ${new Date(now - 90 * DAY).setHours(0, 0, 0, 0)}
      AND createtime < ${new Date(now - 29 * DAY).setHours(0, 0, 0, 0)}`,
  },
  {
    name: 'of a group',
    search: { gids: '2' },
    bare: `WHERE id IN (SELECT leaveid FROM leave_agents WHERE handles
      AND agentid IN (SELECT id FROM agents WHERE groupid = 2))`,
  },
  { name: 'that concern the agent', seesAll: false, bare: `WHERE id IN (${own})` },
]

/**
 * An empty `bare` takes the whole table. Only the order '0' sorts upwards, which fits the '1' that
 * the searches get by default.
 */
function bareQuery(store: Store, { bare, search }: Case) {
  const count = store.statement(`SELECT count(*) FROM leave_messages ${bare}`).pluck().get() as number
  const order = search?.order === '0' ? 'ASC' : 'DESC'
  const page = `SELECT id FROM leave_messages ${bare} ORDER BY createtime ${order} LIMIT 20`
  const ids = store.statement(page).pluck().all() as number[]
  return { count, rows: ids.map((id) => leaveSession(store, id)) }
}

/** How much longer than the bare query a page of a hundred thousand left messages takes. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'left-'))
  const service = openService({ folder, address: 'http://127.0.0.1:1/' })
  const { store } = service.office
  // The order of the statements matters: the last two read the messages that the fourth one
  // inserts.
  for (const sql of FILL) store.statement(sql).run()
  // Comes after the fill, so that SQLite plans both ways with statistics of the full tables.
  store.statement('ANALYZE').run()

  const measurements: Measurement[] = []
  for (const one of cases) {
    const query = leaveQuery.parse({ page: 1, size: 20, search: { order: '1', ...one.search } })
    const reader = { id: 3, seesAll: one.seesAll ?? true }
    const find = () => findLeaveMessages(store, { ...query, reader })
    const [found, expected] = [find(), bareQuery(store, one)]
    // The count and the twentieth row stand for the whole page. With fewer than twenty found, both
    // rows are undefined and the count alone decides.
    if (!found.count || found.count !== expected.count || found.sessions[19]?.id !== expected.rows[19]?.id)
      throw new Error(`The bare query ${one.name} finds something else`)
    const name = `Left messages ${one.name}, ${found.count} found`
    measurements.push(...(await besideBare(name, find, () => bareQuery(store, one))))
  }
  const times: number[] = []
  for (let run = 0; run < RUNS; run++) times.push(await timed(() => waitingFor(store, 3)))
  measurements.push({ name: "An agent's badge", value: percentile(times), unit: 'ms', atMost: 10 })
  service.close()
  // The service is closed first, as its database lies in this folder.
  rmSync(folder, { recursive: true, force: true })
  return measurements
}
