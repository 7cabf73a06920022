import { operatorStatus, visitorStatus } from '@/contract/enums'
import { isOwnAddress, networkOf } from '@/cloud/ground/gate/address'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { agentLoads } from './agents'

/** So many people at one address are served however little is left. */
const FEW = 5

/**
 * As with `Places`, nobody gets more than are left for everybody else: whether those who have a place already leave no
 * further one for somebody at this address. Customers of platforms have none.
 */
export function hasItsShare({ ip }: LiveSession, inside: readonly LiveSession[], left: number): boolean {
  if (!ip || isOwnAddress(ip)) return false
  const home = networkOf(ip)
  const neighbours = inside.filter((session) => networkOf(session.ip) === home)
  return neighbours.length >= Math.max(FEW, left)
}

const isServed = ({ status, currentoperatortype }: LiveSession) =>
  status === visitorStatus.chat && currentoperatortype === 0

const LIMITS = `SELECT id, maxreception FROM agents WHERE status = ${operatorStatus.online} AND deleted = 0`

/** Whether the visitor's address has its share of the agents. Who is served by one already takes no other's place. */
export function isCrowded(office: Office, session: LiveSession): boolean {
  if (isServed(session)) return false
  const load = agentLoads(office)
  const agents = office.store.statement(LIMITS).all() as { id: number; maxreception: number }[]
  const left = agents.reduce((sum, { id, maxreception }) => sum + Math.max(0, maxreception - load(id)), 0)
  return hasItsShare(session, office.chat.live.all().filter(isServed), left)
}
