import { isWebChannel } from '@/contract/channelRules'
import { msgType, visitorStatus } from '@/contract/enums'
import type { EventContents } from '@/contract/message'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../../../office'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages/messages'
import { isSettled, over } from '../turn/turn'
import { agentOf, nameOf, SERVICE, type By } from './by'

type Ending = 'operatorclosechat' | 'systemclosechat' | 'visitorendchat' | 'offlineclosechat'

/** When the service ended a conversation `s`, which can have been over before: nobody ends any while it is down. */
export const ENDED_AT =
  '(SELECT max(e.createtime) FROM messages e WHERE e.sessionid = s.sessionid AND e.msgtype = s.endtype)'

/** When a visit was over of which it turns out only now that somebody has been gone since then: not before its conversation. */
export const overSince = (
  { createtime, accepttime, lastmsgtime, endtime }: LiveSession,
  since: number,
): number => Math.max(since, createtime, accepttime, lastmsgtime, endtime)

interface EndOptions {
  by?: By
  /** The visitor is no longer there. */
  isGone?: boolean
  /** When it was over, where that turns out only now. */
  endtime?: number
  chatendtype?: number
}

/** Ends a conversation. The visitor can be written to again, which begins the next one. */
export function endChat<Name extends Ending>(
  office: Office,
  session: LiveSession,
  ending: Name,
  content: EventContents[Name],
  {
    by = SERVICE,
    isGone = !isWebChannel(session.accessway),
    endtime = office.clock.now().getTime(),
    chatendtype = 0,
  }: EndOptions = {},
): void {
  const { store, chat, events } = office
  if (session.status !== visitorStatus.chat && session.status !== visitorStatus.wait) return
  store.write(() => {
    const endtype = msgType[ending]
    const { visitorid, sessionid } = session
    addEvent(office, session, ending, content)
    recordFact(office, 'chat_endings', agentOf(by), { sessionid, endtype, chatendtype })
    chat.live.changeSession(session, {
      status: isGone ? visitorStatus.leave : visitorStatus.visit,
      endtime,
      leavetime: isGone ? endtime : 0,
      endtype,
      chatendtype,
      currentoperatorid: 0,
      currentoperatortype: 0,
      currentoperatorgid: 0,
      unread: 0,
      ...over,
      unserved: 0,
    })
    chat.sync.sessionChanged(session)
    chat.sync.resetSession(session)
    events.tell('ended', { visitorid, sessionid, by, endtype, chatendtype })
  })
}

/** Of `systemclosechat`: ended as it should be, not because of silence. */
export const NORMAL = 10
const TIMED_OUT = 0

/** Ends a conversation as an agent does, or by a rule: where nobody wrote any more, `timeout` is when it was over. */
export function end(office: Office, session: LiveSession, by: By, timeout?: number): void {
  if (by.id && by.type === 0) {
    return endChat(office, session, 'operatorclosechat', { nickname: nameOf(office, by) }, { by })
  }
  const chatendtype = timeout ? TIMED_OUT : NORMAL
  const extra = JSON.stringify({ chatendtype })
  endChat(office, session, 'systemclosechat', { extra }, { by, endtime: timeout, chatendtype })
}

/**
 * Ends a conversation by `endIt`, which learns whether a question is open; that waits as a left message from then on. For who has read
 * what came before it is only what was asked `after` then.
 */
export function endAndKeep(
  office: Office,
  session: LiveSession,
  endIt: (isOpen: boolean) => void,
  after?: number,
): void {
  const { visitorid, sessionid } = session
  const isOpen = !isSettled(office, session, after)
  office.store.write(() => {
    endIt(isOpen)
    if (isOpen) office.events.tell('unserved', { visitorid, sessionid, after: sessionid })
  })
}
