import { mayReply } from '@/contract/conversationRights'
import { accessway, contentType, visitorStatus } from '@/contract/enums'
import type { Message, MessageExtra } from '@/contract/message'
import { LONGEST_SENT } from '@/contract/quickReplyLimits'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'
import { isForbidden } from '../sensitiveWords/filter'
import { demand, sessionFor } from './access'
import { assign } from '../chat/acts/assign'
import { agent } from '../chat/acts/by'
import { inviteChat } from '../chat/acts/invite'
import { deliver, keep } from '../chat/acts/say'
import { joinBoth } from './colleagues'
import { extraOf, withExtra, withoutMarks } from '../chat/messages/forVisitor'
import type { LiveSession } from '../chat/liveSessions'
import { findMessage } from '../chat/messages/messages'
import { checkChannel } from '../chat/messages/reach'
import { hasPassedOn } from '../chat/turn/unanswered'
import { worded } from '../chat/messages/worded'

export interface Outgoing {
  visitorid: string
  clientmsgid: string
  contenttype: number
  /** A record of `MessageContents` as JSON text. */
  content: string
  /** Where it must go out in this conversation, or not at all. */
  sessionid?: string
  /** As in `Said`. */
  about?: number
}

/** Whether the next message to the visitor begins a conversation. */
export const isOver = ({ status }: LiveSession): boolean =>
  status === visitorStatus.visit || status === visitorStatus.leave

/** Sends what an agent wrote. To a visitor without a conversation it begins one, and who waits is served by the writer. */
export function sendMessage(desk: Desk, outgoing: Outgoing): Message {
  const { visitorid, sessionid, clientmsgid, contenttype, about } = outgoing
  // Sent again after a lost answer, when the agent may no longer write there.
  const known = findMessage(desk, visitorid, clientmsgid)
  if (known) return known

  const session = sessionFor(desk, visitorid)
  if (sessionid && (sessionid !== session.sessionid || isOver(session)))
    throw new ServiceError('session_status_error')
  demandReadable(desk, outgoing)
  const extra = extraOf(outgoing.content)
  demand(mayReply(session, desk.agent))
  const by = agent(desk.agent.id)
  const said = { contenttype, content: outgoing.content, clientmsgid, about }
  if (session.accessway === accessway.colleague) {
    joinBoth(desk, session)
    return keep(desk, session, by, said)
  }
  if (Number(extra.replytype) === 1) return keep(desk, session, by, said)
  if (session.isblack) throw new ServiceError('block_error')
  checkChannel(desk, session, contenttype)

  return desk.store.write(() => {
    const current = isOver(session) ? inviteChat(desk, session, by.id) : session
    const marks = marksFor(desk, current, outgoing, extra)
    const content = marks ? withExtra(outgoing.content, { ...extra, ...marks }) : outgoing.content
    // What is held back, or passed on from elsewhere, leaves them to whoever is free next.
    if (current.status === visitorStatus.wait && about === undefined && !marks?.entsenshit)
      assign(desk, current, by.id, { event: 'operatoracceptchat', by })
    const isBeside = current.currentoperatorid !== by.id && hasPassedOn(desk, current.sessionid, by.id)
    return deliver(desk, current, by, { ...said, content, ...(isBeside && { about: 0 }) })
  })
}

const { txt, img, file, voice, video, imgtxtlink, dymsgcard, xhsmsgtool, kscard } = contentType
/** All others are filled in by customers, or sent by the service. */
const written: readonly number[] = [txt, img, file, voice, video, imgtxtlink, dymsgcard, xhsmsgtool, kscard]

/** What an agent's page sent, with nothing in it that only the service may say. */
export function asSent(desk: Desk, message: Outgoing): Outgoing {
  if (!written.includes(message.contenttype)) throw new ServiceError('format_error')
  demandReadable(desk, message)
  return { ...message, content: withoutMarks(message.content) }
}

/** The database has to read it later, and takes no more than a thousand brackets in each other. */
export function demandReadable(
  { store }: Office,
  { contenttype, content }: Pick<Outgoing, 'contenttype' | 'content'>,
): void {
  const isRecord = store.statement(RECORD).get(content) !== undefined
  const said = isRecord ? textsOf({ contenttype, content }) : []
  const isWhole = isRecord && said.every((text) => typeof text === 'string' && text.length <= LONGEST_SENT)
  if (!isWhole) throw new ServiceError('format_error')
}

function textsOf({ contenttype, content }: Pick<Outgoing, 'contenttype' | 'content'>): unknown[] {
  const read = JSON.parse(content) as Record<string, unknown>
  return (worded[contenttype] ?? []).map((key) => read[key])
}

const RECORD = `SELECT 1 FROM (SELECT ? AS text)
  WHERE CASE WHEN json_valid(text) THEN json_type(text) = 'object' END`

/** What the service adds: under whose name an anonymous reply goes out, and that a sensitive word holds it back. */
export function marksFor(
  { store }: Office,
  { accessway: channel, currentoperatorid, currentoperatortype }: LiveSession,
  said: Pick<Outgoing, 'contenttype' | 'content'>,
  extra: MessageExtra,
): MessageExtra | undefined {
  const marks: MessageExtra = {}
  if (Number(extra.replytype) === 2 && currentoperatortype === 0 && currentoperatorid)
    marks.sendas = currentoperatorid
  if (wordsOf(said, extra).some((words) => isForbidden(store, channel, words))) marks.entsenshit = 1
  return Object.keys(marks).length ? marks : undefined
}

/** What the agent says in it, also in the language in which it was typed: no rule names the words of a translation. */
const wordsOf = (
  said: Pick<Outgoing, 'contenttype' | 'content'>,
  { original_text, buttons = [] }: MessageExtra,
): string[] =>
  [...textsOf(said), original_text, ...buttons.map(({ title }) => title)].map((text) => String(text ?? ''))
