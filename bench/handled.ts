import type { Store } from '@/cloud/ground/store/store'
import { operatorStatus } from '@/contract/enums'

const ORDERS = 20_000
const LEFT = 20_000
const HOUR = 3_600_000
const DAY = 24 * HOUR

const numbers = (count: number) =>
  `WITH RECURSIVE n (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM n WHERE n < ${count})`

/** One agent of twenty, and a time that is spread over hours and days. */
const AGENT = (by: string) => `(SELECT min(id) FROM agents) + ${by} % 20`
const SPAN = (row: string) => `(${row} * 7919 % 90) * (${row} % 13) * 240000 + 60000`

/**
 * What the agents of a company had to handle besides the conversations: work orders and left messages, of which most are
 * settled, with the facts that came of them.
 */
export function addHandled(store: Store, begin: number, span: number): void {
  const every = (count: number) => Math.floor(span / count)
  for (const sql of [
    `INSERT INTO work_orders (orderno, tmplateid, description, state, priority, creator, assignedoid, assignedgid,
        handleroid, ccids, followids, visitorid, accessway, attachment, extra, createtime, expiretime)
      ${numbers(ORDERS)} SELECT printf('%08d', n), 1 + n % 2, 'Broken leg ' || n, iif(n % 9, 3, n / 9 % 3), n % 4,
        ${AGENT('n')}, ${AGENT('(n * 7)')}, 1 + n % 2, iif(n % 9, ${AGENT('(n * 7)')}, 0), '', '', '',
        CASE n % 4 WHEN 0 THEN 0 WHEN 1 THEN 113 ELSE 100 END, '', '[]', ${begin} + n * ${every(ORDERS)},
        iif(n % 3, 0, ${begin} + n * ${every(ORDERS)} + ${DAY}) FROM n`,
    `INSERT INTO work_order_replies (time, agentid, workorderid, span, isnote, isfirst)
      SELECT createtime + ${SPAN('w.id')} / 4 + value * ${HOUR}, assignedoid, w.id,
        ${SPAN('w.id')} / 4 + value * ${HOUR}, 0, value = 0
      FROM work_orders w, json_each('[0, 1, 2]')`,
    `INSERT INTO work_order_resolutions (time, agentid, workorderid, span)
      SELECT createtime + ${SPAN('id')}, handleroid, id, ${SPAN('id')} FROM work_orders WHERE state = 3`,
    `INSERT INTO work_order_escalations (time, agentid, workorderid)
      SELECT createtime + ${HOUR}, creator, id FROM work_orders WHERE id % 8 = 0`,
    `INSERT INTO leave_messages (sessionid, visitorid, accessway, status, operatorid, lastmsg, createtime, settledtime)
      ${numbers(LEFT)} SELECT 'left' || n, printf('%032x', n), iif(n % 4, 100, 114), iif(n % 21, 2 + n % 2, n / 21 % 2),
        ${AGENT('(n * 7)')}, 'Is it back?', ${begin} + n * ${every(LEFT)}, 0 FROM n`,
    `INSERT INTO leave_settlements (time, agentid, leaveid, status, span)
      SELECT createtime + ${SPAN('id')}, operatorid, id, status, ${SPAN('id')} FROM leave_messages WHERE status > 1`,
    `INSERT INTO customer_tag_uses (time, agentid, visitorid, tagid)
      ${numbers(LEFT)} SELECT ${begin} + n * ${every(LEFT)}, ${AGENT('n')}, printf('%032x', n), 1 + n % 8 FROM n`,
  ])
    store.statement(sql).run()
  addStates(store, begin, span)
}

/** Every agent is there for nine hours of each day, and away or busy for some of them. */
function addStates(store: Store, begin: number, span: number): void {
  const add = store.statement(
    'INSERT INTO agent_states (agentid, status, leavestatus, since, until) SELECT id, ?, 0, ?, ? FROM agents',
  )
  const { online, leave, busy } = operatorStatus
  const hours = [online, online, leave, online, busy, online, leave, online, online]
  for (let day = begin; day < begin + span; day += DAY)
    hours.forEach((status, hour) => {
      const since = day + hour * HOUR
      add.run(status, since, since + HOUR)
    })
}
