import { visitorStatus } from '@/contract/enums'
import type { Office } from '../office'
import { assign } from './acts/assign'
import { findAgent } from './routing/agents'
import { route } from './routing/route'

const BLIND = `SELECT a.id FROM agents a JOIN roles r ON r.id = a.roleid
  WHERE ',' || r.permissions || ',' NOT LIKE '%,k5,%'`

/**
 * Visitors who wait are taken over by the agents who see them. Those who may not see them are given the one who has
 * waited longest as soon as they have room: else nobody would come where only they are at work.
 */
export function serveQueue(office: Office): void {
  const { store, chat } = office
  const waiting = chat.live.all().filter(({ status }) => status === visitorStatus.wait)
  if (!waiting.length) return
  const blind = new Set((store.statement(BLIND).all() as { id: number }[]).map(({ id }) => id))
  const mayTake = (agentid: number) => blind.has(agentid)
  for (const session of waiting.toSorted((a, b) => a.requesttime - b.requesttime)) {
    if (!findAgent(office, { to: 'agents' }, mayTake)) return
    const outcome = route(office, session, { kinds: ['agents'], mayTake })
    if (outcome.to === 'agent') assign(office, session, outcome.agentid, { event: 'operatoracceptchat' })
  }
}
