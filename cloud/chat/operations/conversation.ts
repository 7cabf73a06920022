/*
 * Lets an agent open a visitor's live conversation, read its tracks and write into it. Each
 * operation goes through sessionFor, which throws a ServiceError unless the conversation is live
 * and visible to the agent. Loads pass that error on, while send reports it to the agent's window
 * instead.
 */
import { msgType } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { isVisible } from '@/contract/sessionFilter'
import { answers } from '../../area'
import type { Desk } from '../../office'
import type { LiveSession } from '../liveSessions'
import { addMessage, messagesOf } from '../messages'

/** The visitor's conversation, if the agent may see it. */
export function sessionFor({ chat, agent }: Desk, visitorid: string): LiveSession {
  const session = chat.live.get(visitorid)
  const viewer = chat.sync.watcher(agent.id)
  if (!session || !viewer) throw new ServiceError('session_not_exist')
  if (!isVisible(session, viewer)) throw new ServiceError('authorize_error')
  return session
}

export const conversationOperations = answers('hostChat', {
  loadConversation(desk, visitorid) {
    const { chat, agent } = desk
    const session = sessionFor(desk, visitorid)
    chat.sync.setOpen(agent.id, visitorid)
    // Only the agent who serves the visitor clears the counter; a colleague who looks in leaves it
    // as it is. While the conversation is open for that agent, addMessage doesn't raise it again.
    if (session.unread && session.currentoperatorid === agent.id) {
      chat.live.changeSession(session, { unread: 0 })
    }
    return {
      Session: chat.sync.forAgent(session, agent.id),
      Visitorid: visitorid,
      Messages: messagesOf(desk, session.sessionid),
    }
  },

  loadTrackMessages(desk, visitorid) {
    const { sessionid } = sessionFor(desk, visitorid)
    return messagesOf(desk, sessionid).filter(({ msgtype }) => msgtype === msgType.trackmsg)
  },

  sendText: (desk, message) => send(desk, message),
  sendMsg: (desk, message) => send(desk, message),
})

interface Outgoing {
  visitorid: string
  clientmsgid: string
  contenttype: number
  content: string
}

/** Sends an agent's message; a refusal marks the copy that the agent's window already shows. */
function send(desk: Desk, { visitorid, clientmsgid, contenttype, content }: Outgoing): void {
  const { store, hub, agent } = desk
  try {
    // The check and the insert share one write, and LiveSessions reloads on a rollback, so
    // counters that addMessage changed in memory don't outlast a failed write.
    store.write(() => {
      const session = sessionFor(desk, visitorid)
      addMessage(desk, session, {
        msgtype: msgType.operatormsg,
        contenttype,
        content,
        clientmsgid,
        sender: agent.id,
      })
    })
  } catch (error) {
    // Sent for every failure, but a ServiceError ends here and the caller sees no error; anything
    // else is thrown on.
    hub.toSid(agent.sid, 'JSChat.onSendCompleted', { clientmsgid, state: 3 })
    if (!(error instanceof ServiceError)) throw error
  }
}
