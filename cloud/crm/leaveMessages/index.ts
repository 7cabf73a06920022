/*
 * Connects left messages with the rest of the office: it answers what agents ask, gives routing
 * its last resort for visitors whom nobody takes, and reacts to what happens in conversations and
 * to customers. Requests come with a desk, events with an office. What visitors write is recorded
 * from the events, while agents' requests read it, answer it or settle it.
 */
import type { LeaveQuery } from '@/contract/leaveMessages'
import { answers, type Area } from '../../area'
import { saveCustomer } from '../customers/records'
import type { Desk } from '../../office'
import { opensLeftOf } from './access'
import { passOn } from './allotting'
import { answer, visitOf } from './answering'
import { followCorrection, keepAnswer } from './conversation'
import { announceWaiting, entriesOf, leftFor, readerOf, showNames, waitingFor } from './records'
import { leaveSession } from './list'
import { keepOpen, keepUnserved } from './recording'
import { leaveMessageMigrations } from './schema'
import { changeAll, changeStatus } from './settling'

/**
 * The reader is spread in last, so it is the desk that says who reads, whatever the query carries.
 */
const find = (desk: Desk, query: LeaveQuery) =>
  desk.reader.run('findLeaveMessages', { ...query, reader: readerOf(desk) })

const leaveOperations = answers('hostLeave', {
  getLeaveMsgFilter: ({ store, agent }) => ({ msgcount: waitingFor(store, agent.id) }),
  leaveGetLeaveMsg: find,
  leaveGetLeaveMsgPage: find,

  // The item is read by the id of the left message, not by sessionid, since what is left in a
  // later conversation of the same visit can belong to an earlier record.
  leaveGetLeaveMessage(desk, { sessionid }) {
    const left = leftFor(desk, sessionid)
    return { sessionid, item: leaveSession(desk.store, left.id), messages: entriesOf(desk.store, left) }
  },
  leaveGetSession: (desk, { sessionid }) => visitOf(desk, leftFor(desk, sessionid)),
  leaveUpdateLeaveMsg: (desk, { sessionid, status }) => changeStatus(desk, sessionid, status),
  batchUpdateStatus: (desk, { sids, status }) => changeAll(desk, sids, status),
  leaveFastreplySend: answer,
  leaveSaveCustormer: saveCustomer,
})

/** Messages that visitors leave while nobody takes their conversation, and what becomes of them. */
export const leaveMessages: Area = {
  migrations: leaveMessageMigrations,
  answers: [leaveOperations],
  opens: opensLeftOf,
  /** Whoever found nobody before leaves a message. */
  routing: { leaveMessage: () => ({ to: 'leaveMessage' }) },
  records: {
    // Both see each message: keepUnserved returns at once for what no visitor wrote.
    message(office, said) {
      keepUnserved(office, said)
      keepAnswer(office, said)
    },
    unserved: keepOpen,
    agentLeft: passOn,
    rightsChanged: passOn,
  },
  hears: {
    news: followCorrection,
    customerChanged: showNames,
    // Without a customer the name shown falls back to the visitor's own, so this counts as a
    // change of name.
    customerDeleted: (office, { visitorid }) => showNames(office, { visitorid, fields: ['name'] }),
  },
  refresh: (desk) => announceWaiting(desk, desk.agent.id),
}
