import { operatorStatus } from '@/contract/enums'
import type { Office } from '../office'
import { setStatus } from './status'

/** How long a window may be without connection before its agent counts as offline. */
const GRACE = 30_000

const timers = new Map<string, NodeJS.Timeout>()

/** The window lost its connection: unless it returns in time, its agent takes no more conversations. */
export function connectionLost(office: Office, sid: string, agentid: number): void {
  clearTimeout(timers.get(sid))
  const timer = setTimeout(() => {
    timers.delete(sid)
    if (!office.hub.isConnected(agentid)) setStatus(office, agentid, operatorStatus.offline, 0)
  }, GRACE)
  timer.unref()
  timers.set(sid, timer)
}

/** The window is back; an agent who was taken offline meanwhile gets the earlier status again. */
export function connectionBack(office: Office, sid: string, agentid: number): void {
  clearTimeout(timers.get(sid))
  timers.delete(sid)
  const { store } = office
  const { query } = store
  const agent = store.first(query.selectFrom('agents').select('status').where('id', '=', agentid))
  if (agent?.status !== operatorStatus.offline) return
  const chosen = store.first(
    query
      .selectFrom('agent_states')
      .select(['status', 'leavestatus'])
      .where('agentid', '=', agentid)
      .orderBy('id', 'desc')
      .limit(1),
  )
  setStatus(office, agentid, chosen?.status ?? operatorStatus.online, chosen?.leavestatus ?? 0)
}
