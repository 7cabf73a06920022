import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { isVisible, type Listed } from '@/contract/sessionFilter'
import { InTurn } from '@/programs/inTurn'
import { letOthersPass } from '@/programs/letOthersPass'
import type { Desk } from '../../office'
import type { LiveSession } from '../chat/liveSessions'
import type { Sync } from '../chat/sync'

/** By what lists choose: only a talk with a colleague is another one for each of the two, and to copy all takes long. */
export const chosenBy = (sync: Sync, session: LiveSession, agentid: number): Listed =>
  session.accessway === accessway.colleague ? sync.forAgent(session, agentid) : session

/**
 * The live conversations that the agent may see, as the agent sees them. The page puts each one above those before
 * it, so the oldest activity comes first.
 */
export function visibleSessions({ chat, agent }: Desk, fits: (session: Listed) => boolean): Session[] {
  const viewer = chat.sync.watcher(agent.id)
  if (!viewer) return []
  return chat.live
    .all()
    .filter((session) => isVisible(session, viewer) && fits(chosenBy(chat.sync, session, agent.id)))
    .map((session) => {
      const shown = chat.sync.forAgent(session, agent.id)
      return { shown, activity: shown.lastmsgtime || shown.createtime }
    })
    .sort((a, b) => a.activity - b.activity)
    .map(({ shown }) => shown)
}

const lists = new InTurn()
const LONGEST_BETWEEN = 100

/** The same for a window that shows them all. When every agent asks at once, visitors are let in between two such lists. */
export async function wholeList(desk: Desk, fits: (session: Listed) => boolean): Promise<Session[]> {
  await lists.run('', () => letOthersPass(20, LONGEST_BETWEEN))
  return visibleSessions(desk, fits)
}
