/*
 * Joins the time agents were present with the valid conversations they had, matched by agent id.
 * Both lists are made from the same counted rows and so have the same agents in the same order.
 */
import type { OnlineTimeQuery, OnlineTimeReport } from '@/contract/reports/onlineTime'
import { isRobot } from '@/contract/reports/query'
import { agentTimes } from '@/cloud/conversations/figures/presence'
import type { Store } from '@/cloud/ground/store/store'
import { spanFields } from './agentDays'
import { countAgents, wantedOfAgents } from './agents'

const absent = { signedIn: 0, online: 0, busy: 0, away: 0, hidden: 0 }

/** How long agents were there, and how many conversations came of it. AI employees are always there. */
export function onlineTimeReport(store: Store, query: OnlineTimeQuery, now: number): OnlineTimeReport {
  // The empty search replaces any chips, so they cannot narrow the conversations.
  const wanted = wantedOfAgents({ ...query, search: {} })
  const times = agentTimes(store, wanted, now)
  const counted = countAgents(store, ['valid'], wanted, times.keys()).filter(
    ({ operatorid }) => !isRobot(operatorid),
  )
  return {
    list: counted.map(({ operatorid, groupid }) => {
      // An agent can be counted without any recorded presence, and then gets zeros.
      const spans = times.get(operatorid) ?? absent
      return { operatorid, groupid, loginspan: spans.signedIn, ...spanFields(spans) }
    }),
    list2: counted.map(({ operatorid, valid }) => ({ operatorid, validchatcount: valid })),
  }
}
