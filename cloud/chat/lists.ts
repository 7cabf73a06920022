import type { Session } from '@/contract/session'
import { isVisible } from '@/contract/sessionFilter'
import type { Desk } from '../office'
import type { LiveSession } from './liveSessions'

/**
 * The live conversations that the agent may see, as the agent sees them. The page puts each one above those before
 * it, so the oldest activity comes first.
 */
export function visibleSessions({ chat, agent }: Desk, fits: (session: Session) => boolean): Session[] {
  const viewer = chat.sync.watcher(agent.id)
  if (!viewer) return []
  return chat.live
    .all()
    .filter((session) => isVisible(session, viewer))
    .map((session) => chat.sync.forAgent(session, agent.id))
    .filter(fits)
    .sort((a, b) => activity(a) - activity(b))
}

const activity = ({ lastmsgtime, createtime }: Pick<LiveSession, 'lastmsgtime' | 'createtime'>) =>
  lastmsgtime || createtime
