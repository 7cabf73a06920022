import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { isVisible, type Listed } from '@/contract/sessionFilter'
import { InTurn } from '@/programs/inTurn'
import type { Desk } from '../office'
import type { LiveSession } from './liveSessions'
import type { Sync } from './sync'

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
    .map((session) => chat.sync.forAgent(session, agent.id))
    .sort((a, b) => activity(a) - activity(b))
}

const lists = new InTurn()

/**
 * The same for a window that shows them all. One such list is made in each round of the event loop: when every agent asks at once,
 * visitors and the host, which ends a service that stands still, are answered in between.
 */
export async function wholeList(desk: Desk, fits: (session: Listed) => boolean): Promise<Session[]> {
  await lists.run('', () => new Promise(setImmediate))
  return visibleSessions(desk, fits)
}

const activity = ({ lastmsgtime, createtime }: Pick<LiveSession, 'lastmsgtime' | 'createtime'>) =>
  lastmsgtime || createtime
