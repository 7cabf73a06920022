/*
 * Builds one row per agent from four separate counts on work orders: by assignee, by creator, by
 * handler, and by what agents did. Each becomes a map by agent id. The ids of all maps together
 * tell peopleIn who has something to show, and each row then picks its fields from the maps, with
 * 0 where an agent is missing.
 */
import type { AgentOrderQuery, AgentOrders } from '@/contract/reports/agentOrders'
import { isRobot } from '@/contract/reports/query'
import { orderActs } from '@/cloud/conversations/figures/acts'
import { countHandledBy } from '@/cloud/conversations/figures/handling'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'
import { peopleIn } from './agents'

/** Work orders by who made, got and resolved them, and what agents did with them. */
export function agentOrderReport(store: Store, query: AgentOrderQuery, now: number): AgentOrders[] {
  const templates = query.search.tmplateid?.map(Number)
  const wanted = { ...periodOf(query), now, templates }
  // The same count runs once per column, so one order can show up for several agents: made by one,
  // it adds to createnum there, and resolved by another, to overnum there.
  const by = (column: 'assignedoid' | 'creator' | 'handleroid') =>
    new Map(countHandledBy(store, 'workOrders', column, wanted).map((row) => [row.key, row]))
  const [assigned, made, resolved] = [by('assignedoid'), by('creator'), by('handleroid')]
  const acts = new Map(orderActs(store, wanted, templates).map((row) => [row.agentid, row]))

  // An agent who has left is still listed if found in any of the four maps. The 0 has to go, since
  // peopleIn would add a row for an id that no list knows.
  const counts = new Set([assigned, made, resolved, acts].flatMap((rows) => [...rows.keys()]))
  // What nobody has, or the service did.
  counts.delete(0)
  // An empty list of people asks for everybody. AI employees come along from peopleIn and are
  // dropped afterwards.
  return peopleIn(store, query.wloprids ?? [], counts)
    .filter(({ operatorid }) => !isRobot(operatorid))
    .map(({ operatorid, groupid }) => {
      // Open, working and overdue orders count for whoever they are assigned to, not for who made
      // them.
      const theirs = assigned.get(operatorid)
      const did = acts.get(operatorid)
      return {
        oprid: operatorid,
        oprgrpid: groupid,
        overnum: resolved.get(operatorid)?.resolved ?? 0,
        createnum: made.get(operatorid)?.total ?? 0,
        unacceptnum: theirs?.open ?? 0,
        disposingnum: theirs?.working ?? 0,
        overduenum: theirs?.overdue ?? 0,
        replynum: did?.replies ?? 0,
        cdnum: did?.escalations ?? 0,
        avgfirstreplytime: did?.firstResponse ?? 0,
        avgdisposetime: did?.handling ?? 0,
        firstreplynum: did?.firstReplies ?? 0,
        disposenum: did?.resolutions ?? 0,
      }
    })
}
