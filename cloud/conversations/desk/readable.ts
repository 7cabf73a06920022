import { mayRead } from '@/contract/conversationRights'
import type { Desk } from '../../office'
import { demand } from './access'
import type { LiveSession } from '../chat/liveSessions'
import { findRow } from '../chat/messages/messages'
import { mayReadPast, pastSession } from './pastSessions'
import type { MessageRow } from '../chat/schema'
import { toMessage } from '../chat/messages/toMessage'

/**
 * A message of the visitor in whose conversation the agent is, for all that is done with one by its id: whoever may see the
 * conversation needn't be allowed to read each word of it. There is none under an id that is only the window's own.
 */
export function readableRow(desk: Desk, session: LiveSession, msgid: string): MessageRow | undefined {
  const { visitorid, sessionid } = session
  const row = findRow(desk, visitorid, msgid)
  if (!row) return undefined
  const message = toMessage(row)
  demand(
    row.sessionid === sessionid
      ? mayRead(session, message, desk.chat.sync.watcher(desk.agent.id)!)
      : mayReadPast(desk, pastSession(desk, visitorid, row.sessionid), message),
  )
  return row
}
