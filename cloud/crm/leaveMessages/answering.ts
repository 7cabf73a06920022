import type { z } from 'zod'
import { enumErrorCode } from '@/contract/enums'
import type { leaveReply } from '@/contract/leaveMessages'
import { refusalOfAnswer, takesNotesOnly } from '@/contract/leaveRules'
import { ServiceError } from '@/contract/serviceError'
import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { keep, say } from '@/cloud/conversations/chat/acts/say'
import { extraOf, forVisitor, withExtra, withoutMarks } from '@/cloud/conversations/chat/messages/forVisitor'
import { forgetHandover } from '@/cloud/conversations/chat/routing/handovers'
import { readSession } from '@/cloud/conversations/desk/pastSessions'
import { inOrder, inOrderAfter } from '@/cloud/conversations/desk/inOrder'
import { demandReadable, marksFor } from '@/cloud/conversations/desk/sending'
import { translatedContent } from '@/cloud/conversations/desk/translating'
import type { Desk } from '../../office'
import { addAnswer } from './conversation'
import { leaveSession } from './list'
import { addEntry, involve, leftFor, leftLast, type LeftMessage } from './records'

type Said = Pick<z.output<typeof leaveReply>, 'contenttype' | 'content'>

/** The visit in which it was left. Platforms count from what was left last how long they take answers. */
export function visitOf(desk: Desk, { visitorid, sessionid, id }: LeftMessage): Session {
  return { ...readSession(desk, visitorid, sessionid), heardtime: leftLast(desk.store, id) }
}

/**
 * Adds an agent's answer, which also reaches the visitor, or a note, which never does. An answer that can't be sent is
 * kept as failed: the agent's window has emptied its text box by then.
 */
export function answer(
  desk: Desk,
  { sessionid, contenttype, content, islocal }: z.output<typeof leaveReply>,
): void | Promise<void> {
  const left = leftFor(desk, sessionid)
  demandReadable(desk, { contenttype, content })
  const isNote = islocal === 1 || Number(extraOf(content).replytype) === 1
  const sent = withoutMarks(content)
  const said = {
    contenttype,
    content: withExtra(sent, { ...extraOf(sent), replytype: isNote ? 1 : 0 }),
  }
  const translating = translatedContent(desk, said)
  return translating
    ? inOrderAfter(desk, left.visitorid, translating, (translated) =>
        add(desk, left, { ...said, content: translated }, isNote),
      )
    : inOrder(desk, left.visitorid, () => add(desk, left, said, isNote))
}

function add(desk: Desk, left: LeftMessage, said: Said, isNote: boolean): void {
  const { store, agent: by } = desk
  store.write(() => {
    const outcome = isNote ? note(desk, left, said) : send(desk, left, said)
    const isSent = typeof outcome === 'object'
    if (isSent && forVisitor(outcome)) {
      // The person for whom they waited has spoken.
      forgetHandover(desk, left.visitorid)
      return addAnswer(desk, left, outcome)
    }
    involve(desk, left.id, by.id, 'replied')
    const kept = isSent
      ? { content: outcome.content, messageid: Number(outcome.msgid) }
      : { content: withExtra(said.content, { ...extraOf(said.content), refused: outcome }) }
    addEntry(desk, left, { msgtype: 2, ...said, ...kept, operatorid: by.id, state: isSent ? 1 : 3 })
  })
}

/** Whoever goes on with the conversation finds the note there. It brings nobody back into the lists. */
function note(desk: Desk, { visitorid }: LeftMessage, said: Said): Message {
  const { live } = desk.chat
  const known = live.get(visitorid)
  const session = known ?? live.list(visitorid)!
  const message = keep(desk, session, agent(desk.agent.id), said)
  if (!known) live.drop(session)
  return message
}

/** Brings an answer into the visitor's conversation; gives it as it went out, or the code of what refused it. */
function send(desk: Desk, left: LeftMessage, said: Said): Message | number {
  const { chat, clock, store, agent: by } = desk
  const visit = { ...visitOf(desk, left), operatorids: leaveSession(store, left.id).operatorids }
  const refusal = refusalOfAnswer(visit, by, clock.now().getTime())
  if (refusal === 'late') return enumErrorCode.timeout_error
  if (refusal || takesNotesOnly(visit.accessway)) return enumErrorCode.session_status_error
  try {
    return chat.live.writeTo(left.visitorid, (session) => {
      const extra = extraOf(said.content)
      const content = withExtra(said.content, { ...extra, ...marksFor(desk, session, said, extra) })
      return say(desk, session, agent(by.id), { ...said, content, about: visit.heardtime })
    })
  } catch (error) {
    if (error instanceof ServiceError) return error.code
    throw error
  }
}
