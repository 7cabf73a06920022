import { visitorStatus } from '@/contract/enums'
import { robot, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { handOver, handOverAll } from '@/cloud/conversations/chat/acts/transfer'
import { isAskedBeside } from '@/cloud/conversations/chat/turn/lastWord'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { route } from '@/cloud/conversations/chat/routing/route'
import { asked } from '@/cloud/conversations/chat/turn/turn'
import { longJob } from '@/cloud/ground/jobs/job'
import type { EventTypes } from '../../../events'
import type { Office } from '../../../office'
import { robotOf } from '../../aiEmployees/robots'
import { remember } from '../memory'

/** Who wasn't understood by an AI employee, or was promised a person, waits for one. */
function hasAnswers({ store }: Office, { sessionid }: LiveSession): boolean {
  const { misses, isPromised } = remember(store, sessionid)
  return !misses && !isPromised
}

/** An AI employee was switched off or deleted; another one may go on with whom it has understood. */
export const replacingRobot = longJob<number>({
  name: 'conversations of a former AI employee',
  work(office, robotid) {
    const from = robot(robotid)
    return handOverAll(office, from, (session) => {
      // By now it may be at work again.
      if (robotOf(office, robotid)?.state === 0) return
      if (hasAnswers(office, session)) handOver(office, session, SERVICE)
      else handOver(office, session, from, { reason: 0 })
    })
  },
})

/** After so long without a word somebody comes back; until then they talk on. */
const BREAK = 3_600_000

/**
 * Whoever comes back to an AI employee, or answers an agent who has written meanwhile, is received anew: agents may be there by
 * now, or its hours be over. On platforms a conversation can go on for weeks.
 */
export function receiveAgain(office: Office, { visitorid }: EventTypes['resumes']): void {
  const session = office.chat.live.get(visitorid)
  if (session?.status !== visitorStatus.chat || session.currentoperatortype !== 1) return
  const { currentoperatorid, accepttime, lastmsgtime } = session
  const isBack = office.clock.now().getTime() - Math.max(accepttime, lastmsgtime) >= BREAK
  if (!isBack && !isAskedBeside(office, session)) return
  const found = route(office, session, { kinds: ['entry', 'agents', 'robots', 'rest'], isTrial: true })
  if (found.to === 'robot') {
    if (found.robotid !== currentoperatorid) handOver(office, session, SERVICE, { to: found })
    return
  }
  // What they are about to write asks for somebody; an agent who is free needs to answer nothing else.
  if (found.to !== 'agent' || !hasAnswers(office, session))
    office.chat.live.changeSession(session, asked(session, office.clock.now().getTime()))
  handOver(office, session, SERVICE)
}
