import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { Run } from './running'

/** Who has a conversation, and what was said in it until then. */
export type Progress = Pick<
  LiveSession,
  'currentoperatorid' | 'currentoperatortype' | 'ocount' | 'vcount' | 'askedsince'
>

export const progressOf = ({
  currentoperatorid,
  currentoperatortype,
  ocount,
  vcount,
  askedsince,
}: LiveSession): Progress => ({ currentoperatorid, currentoperatortype, ocount, vcount, askedsince })

/** Whether an agent has spoken since, and not only beside what the visitor still waits for. */
export const isSeenTo = ({ ocount, askedsince }: LiveSession, before: Progress): boolean =>
  ocount !== before.ocount && (!askedsince || askedsince !== before.askedsince)

/** Whether nobody has said anything since, and nobody else has got the conversation. */
export const isUntouched = (session: LiveSession, before: Progress): boolean =>
  session.vcount === before.vcount &&
  session.ocount === before.ocount &&
  session.currentoperatorid === before.currentoperatorid &&
  session.currentoperatortype === before.currentoperatortype

/**
 * The same for what has waited since an earlier version, which kept a number alone: at first that of the visitor's messages, then of
 * everybody's, beside `isAgentSilent` or `waited`.
 */
export function formerProgress(session: LiveSession, run: Run): Progress | undefined {
  const { silentAfter, isAgentSilent, waited } = run
  if (silentAfter === undefined) return undefined
  const { vcount, ocount } = session
  const isOfAll = isAgentSilent !== undefined || waited !== undefined
  const isSilent = silentAfter === vcount + ocount || (!isOfAll && silentAfter === vcount)
  return { ...progressOf(session), vcount: isSilent ? vcount : -1 }
}
