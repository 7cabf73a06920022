import { channelTakes } from '@/contract/channelRules'
import { mayReply } from '@/contract/conversationRights'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { Message, MessageExtra } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { recordFact } from '../facts'
import type { Desk, Office } from '../office'
import { demand, sessionFor } from './access'
import { joinBoth } from './colleagues'
import { extraOf, withExtra } from './forVisitor'
import type { LiveSession } from './liveSessions'
import { addMessage, findMessage } from './messages'
import { takePart } from './conversation'
import { pushReminder } from './overdue'
import { inviteChat, isInReach } from './serving'

export interface Outgoing {
  visitorid: string
  clientmsgid: string
  contenttype: number
  /** A record of `MessageContents` as JSON text. */
  content: string
}

const isNote = ({ replytype }: MessageExtra) => Number(replytype) === 1
const isAnonymous = ({ replytype }: MessageExtra) => Number(replytype) === 2

/** Sends what an agent wrote. To a visitor without a conversation it begins one. */
export function sendMessage(desk: Desk, outgoing: Outgoing): Message {
  const { visitorid, clientmsgid, contenttype, content } = outgoing
  // Sent again after a lost answer, when the agent may no longer write there.
  const known = findMessage(desk, visitorid, clientmsgid)
  if (known) return known

  const session = sessionFor(desk, visitorid)
  const extra = extraOf(content)
  demand(mayReply(session, desk.agent))
  if (session.accessway === accessway.colleague) joinBoth(desk, session)
  if (session.accessway === accessway.colleague || isNote(extra)) return store(desk, session, outgoing, extra)
  if (session.isblack) throw new ServiceError('block_error')
  if (!channelTakes(session.accessway, contenttype)) throw new ServiceError('format_error')
  if (!isInReach(desk, session)) throw new ServiceError('timeout_error')

  return desk.store.write(() => {
    const isOver = session.status === visitorStatus.visit || session.status === visitorStatus.leave
    const current = isOver ? inviteChat(desk, session) : session
    const message = store(desk, current, outgoing, extra)
    answered(desk, current, desk.agent.id, 0)
    return message
  })
}

function store(desk: Desk, session: LiveSession, outgoing: Outgoing, extra: MessageExtra): Message {
  const { agent } = desk
  const { contenttype, clientmsgid } = outgoing
  const { currentoperatorid, currentoperatortype } = session
  takePart(desk, session, agent.id)
  const content =
    isAnonymous(extra) && currentoperatortype === 0 && currentoperatorid
      ? withExtra(outgoing.content, { ...extra, sendas: currentoperatorid })
      : outgoing.content
  const sent = { msgtype: msgType.operatormsg, contenttype, content, clientmsgid, sender: agent.id }
  return addMessage(desk, session, sent)
}

/** The visitor has an answer: their wait is over, and its length is kept. `agenttype` 1 is a robot. */
export function answered(office: Office, session: LiveSession, agentid: number, agenttype: number): void {
  const { clock, chat } = office
  const { sessionid, waitsince, firstreplytime } = session
  if (!waitsince) return
  const now = clock.now().getTime()
  const isfirst = firstreplytime ? 0 : 1
  recordFact(office, 'response_times', agentid, { sessionid, agenttype, span: now - waitsince, isfirst })
  const wasOverdue = session.waitreply > 0
  chat.live.changeSession(session, { waitsince: 0, waitreply: 0, firstreplytime: firstreplytime || now })
  if (wasOverdue) pushReminder(office, session)
}
