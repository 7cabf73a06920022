import type { ChangedLeaveMessages, LeaveMessageEntry, LeaveStatus } from '@/contract/leaveMessages'
import { ServiceError } from '@/contract/serviceError'
import { forgetHandover } from '@/cloud/conversations/chat/routing/handovers'
import { recordFact } from '@/cloud/company/facts'
import type { Desk } from '../../office'
import { addEntry, announceLeft, entriesOf, involve, leftFor, type LeftMessage } from './records'

type Next = Exclude<LeaveStatus, 0>

/** The kind of the line that tells of each change. */
const lines = { 1: 4, 2: 5, 3: 3 } as const

const isSettled = (status: LeaveStatus) => status > 1

/** Settles a left message or opens it again. The agent who does it is one of those in charge from then on. */
export function changeStatus(desk: Desk, sessionid: string, status: Next): LeaveMessageEntry {
  const { store, clock, agent } = desk
  const left = leftFor(desk, sessionid)
  const msgtype = lines[status]
  // A colleague was faster.
  const known =
    left.status === status && entriesOf(store, left).findLast((entry) => entry.msgtype === msgtype)
  if (known) return known
  if (status === 1 && !isSettled(left.status)) throw new ServiceError('session_status_error')
  return store.write(() => {
    const settledtime = isSettled(status) ? clock.now().getTime() : 0
    store
      .statement('UPDATE leave_messages SET status = ?, settledtime = ? WHERE id = ?')
      .run(status, settledtime, left.id)
    if (status !== 1) {
      recordSettlement(desk, left, status)
      forgetHandover(desk, left.visitorid)
    }
    involve(desk, left.id, agent.id, 'handles')
    const line = addEntry(desk, left, { msgtype, operatorid: agent.id })
    announceLeft(desk, left.id)
    return line
  })
}

const OPENED = 'SELECT max(createtime) FROM leave_entries WHERE leaveid = ? AND msgtype = 4'

function recordSettlement(desk: Desk, { id, createtime }: LeftMessage, status: 2 | 3): void {
  const { store, clock, agent } = desk
  const opened = store.statement(OPENED).pluck().get(id) as number | null
  const span = clock.now().getTime() - (opened ?? createtime)
  recordFact(desk, 'leave_settlements', agent.id, { leaveid: id, status, span })
}

/** The same for several; those that can't be changed are left out of the answer. */
export function changeAll(desk: Desk, sessionids: readonly string[], status: Next): ChangedLeaveMessages {
  const data = desk.store.write(() =>
    sessionids.flatMap((sessionid) => {
      const error = desk.store.attempt(() => changeStatus(desk, sessionid, status))
      if (error && !(error instanceof ServiceError)) throw error
      return error ? [] : [{ sessionid, status }]
    }),
  )
  return { data, description: String(desk.clock.now().getTime()) }
}
