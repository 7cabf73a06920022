import { fitsTab } from '@/contract/sessionFilter'
import type { AccountEvents } from '@/cloud/company/agents/events'
import { desksOf } from '@/cloud/company/agents/signIn'
import type { Desk, Office } from '../../office'
import { visibleSessions } from './lists'

const groupOf = ({ store }: Office, agentid: number): number =>
  store.first(store.query.selectFrom('agents').select('groupid').where('id', '=', agentid))!.groupid

/**
 * The window is ready: from now on it follows the conversations that its agent may see. It gets those with which its list begins:
 * a company can have thousands, and when the service starts anew all windows ask at once.
 */
export function watchSessions(desk: Desk): void {
  const { store, hub, chat, agent } = desk
  const pins = store.all(
    store.query.selectFrom('pins').select(['visitorid', 'istop']).where('agentid', '=', agent.id),
  )
  const viewer = { id: agent.id, groupid: groupOf(desk, agent.id), seesAll: agent.may('k5') }
  chat.sync.watch({ ...viewer, pins: new Map(pins.map(({ visitorid, istop }) => [visitorid, istop])) })
  const own = visibleSessions(desk, (session) => fitsTab.myChat(session, viewer))
  hub.toSid(agent.sid, 'JSChat.initCacheSessions', own)
}

/** Takes conversations out of an agent's lists, or puts them there, when the agent may see others than before. */
export function followRights(office: Office, { agentid }: AccountEvents['rightsChanged']): void {
  const viewer = office.chat.sync.watcher(agentid)
  if (!viewer) return
  const groupid = groupOf(office, agentid)
  for (const desk of desksOf(office, agentid)) {
    if (viewer.seesAll === desk.agent.may('k5') && viewer.groupid === groupid) continue
    watchSessions(desk)
    desk.hub.toSid(desk.agent.sid, 'JSMain.newsMissed')
  }
}
