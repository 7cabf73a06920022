import { operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { ownerOf } from './acquainted'
import { assign } from './acts/assign'
import { SERVICE } from './acts/by'
import { end } from './acts/end'
import { leaveUnserved } from './acts/request'
import type { LiveSession } from './liveSessions'
import { findAgent } from './routing/agents'
import { route } from './routing/route'
import type { RoutingSteps } from './routing/step'

/** Those who wait, the longest wait first. */
export const waitingOnes = ({ chat }: Office): LiveSession[] =>
  chat.live
    .all()
    .filter(({ status }) => status === visitorStatus.wait)
    .sort((a, b) => a.requesttime - b.requesttime)

const SOMEBODY = `SELECT 1 FROM agents WHERE status <> ${operatorStatus.offline} AND deleted = 0 LIMIT 1`

export const queueSteps: RoutingSteps = {
  /** Visitors wait for somebody who is there, and not more of them than the company wants. */
  queue(office) {
    const { enable, limit } = readSetting(office.store, 'queueset')
    const mayWait = enable && office.store.statement(SOMEBODY).get() && waitingOnes(office).length <= limit
    return mayWait ? { to: 'wait' } : undefined
  },
}

/** Gives those who wait to the agents who have room, or to their own agent beyond it. Agents can take them over before. */
export function serveQueue(office: Office): void {
  const isProtected = readSetting(office.store, 'allotprotect') === 1
  let hasRoom = true
  for (const session of waitingOnes(office)) {
    hasRoom &&= findAgent(office, { to: 'agents' }) !== undefined
    if (!hasRoom && !(isProtected && ownerOf(office.store, session.visitorid))) continue
    office.store.write(() => {
      const outcome = route(office, session, { kinds: ['agents'] })
      if (outcome.to === 'agent') assign(office, session, outcome.agentid, { event: 'operatoracceptchat' })
      if (outcome.to !== 'leaveMessage') return
      end(office, session, SERVICE)
      leaveUnserved(office, session)
    })
  }
}
