/*
 * Takes an agent's message from the window to the stored conversation. `sendMessage` first looks
 * for an earlier copy, then checks content, rights, block and channel, begins a conversation if
 * none is running, adds the service's marks and stores the message through `keep`. `answered` then
 * closes the visitor's wait, unless the message is held back.
 */
import { channelTakes } from '@/contract/channelRules'
import { mayReply } from '@/contract/conversationRights'
import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Message, MessageContents, MessageExtra } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { recordFact } from '../facts'
import type { Desk, Office } from '../office'
import { maskWords } from '../sensitiveWords/filter'
import { demand, sessionFor } from './access'
import { joinBoth } from './colleagues'
import { takePart } from './conversation'
import { extraOf, withExtra } from './forVisitor'
import type { LiveSession } from './liveSessions'
import { addMessage, findMessage } from './messages'
import { pushReminder } from './overdue'
import { inviteChat, isInReach } from './serving'

/**
 * `clientmsgid` is what a repeated sending is recognised by, so it has to stay the same when the
 * window tries again.
 */
export interface Outgoing {
  visitorid: string
  clientmsgid: string
  contenttype: number
  /** A record of `MessageContents` as JSON text. */
  content: string
}

/** Sends what an agent wrote. To a visitor without a conversation it begins one. */
export function sendMessage(desk: Desk, outgoing: Outgoing): Message {
  const { visitorid, clientmsgid, contenttype } = outgoing
  // Sent again after a lost answer, when the agent may no longer write there.
  const known = findMessage(desk, visitorid, clientmsgid)
  if (known) return known

  const session = sessionFor(desk, visitorid)
  // This has to come before the content is used: `marksFor` parses it again without catching
  // errors.
  if (!isRecord(outgoing.content)) throw new ServiceError('format_error')
  const extra = extraOf(outgoing.content)
  demand(mayReply(session, desk.agent))
  // Colleague chats skip the block and channel checks, the marks and the end of the wait.
  if (session.accessway === accessway.colleague) {
    joinBoth(desk, session)
    return keep(desk, session, outgoing)
  }
  // With `replytype` 1 the message is only kept: it passes even for a blocked visitor or a closed
  // channel, begins no conversation and doesn't end the visitor's wait.
  if (Number(extra.replytype) === 1) return keep(desk, session, outgoing)
  if (session.isblack) throw new ServiceError('block_error')
  checkChannel(desk, session, contenttype)

  // One write covers the new conversation, its first message and the end of the wait, so that they
  // are stored together.
  return desk.store.write(() => {
    const isOver = session.status === visitorStatus.visit || session.status === visitorStatus.leave
    const current = isOver ? inviteChat(desk, session) : session
    // From here on `current` counts, not `session`: inviting may return a different one, and its
    // operator decides `sendas`.
    const marks = marksFor(desk, current, outgoing, extra)
    const content = marks ? withExtra(outgoing.content, { ...extra, ...marks }) : outgoing.content
    const message = keep(desk, current, { ...outgoing, content })
    // A message held back for a sensitive word is no answer yet, so the wait goes on.
    if (!marks?.entsenshit) answered(desk, current, desk.agent.id, 0)
    return message
  })
}

/** Refuses what the channel's platform wouldn't bring to the customer. */
function checkChannel(desk: Desk, session: LiveSession, contenttype: number): void {
  // The format is judged first: a type the channel doesn't take gives `format_error` even if the
  // time has run out too.
  const takes = channelTakes(session.accessway, contenttype)
  if (takes && isInReach(desk, session)) return
  const refusal = new ServiceError(takes ? 'timeout_error' : 'format_error')
  desk.chat.tellVisitor(session, { kind: 'refused', contenttype, code: refusal.code })
  throw refusal
}

/**
 * `JSON.parse` also accepts "5", "null" and "[]", which have no named fields to read, so parsing
 * alone isn't enough. `null` needs its own test because its `typeof` is "object".
 */
function isRecord(content: string): boolean {
  try {
    const read: unknown = JSON.parse(content)
    return typeof read === 'object' && read !== null && !Array.isArray(read)
  } catch {
    return false
  }
}

/** What the service adds: under whose name an anonymous reply goes out, and that a sensitive word holds it back. */
function marksFor(
  { store }: Office,
  { accessway: channel, currentoperatorid, currentoperatortype }: LiveSession,
  { contenttype, content }: Outgoing,
  { replytype }: MessageExtra,
): MessageExtra | undefined {
  const marks: MessageExtra = {}
  // An anonymous reply gets a name only while an agent holds the conversation; an operator of
  // another type, or id 0, leaves the mark out.
  if (Number(replytype) === 2 && currentoperatortype === 0 && currentoperatorid)
    marks.sendas = currentoperatorid
  if (contenttype === contentType.txt) {
    const text = String((JSON.parse(content) as MessageContents['txt']).content)
    // A word was found if masking changes the text. The masked text is thrown away, and the
    // message keeps its own wording.
    if (maskWords(store, 'agent', channel, text) !== text) marks.entsenshit = 1
  }
  // No marks gives undefined rather than an empty record, so the caller leaves the content
  // untouched.
  return Object.keys(marks).length ? marks : undefined
}

function keep(desk: Desk, session: LiveSession, { contenttype, clientmsgid, content }: Outgoing): Message {
  const { agent } = desk
  takePart(desk, session, agent.id)
  const sent = { msgtype: msgType.operatormsg, contenttype, content, clientmsgid, sender: agent.id }
  return addMessage(desk, session, sent)
}

/** The visitor has an answer: their wait is over, and its length is kept. `agenttype` 1 is a robot. */
export function answered(office: Office, session: LiveSession, agentid: number, agenttype: number): void {
  const { clock, chat } = office
  const { sessionid, waitsince, firstreplytime } = session
  // `waitsince` 0 means that no wait is running. An answer 40 seconds after it began records a
  // span of 40,000; a second message right behind it finds 0 and records nothing.
  if (!waitsince) return
  const now = clock.now().getTime()
  const isfirst = firstreplytime ? 0 : 1
  recordFact(office, 'response_times', agentid, { sessionid, agenttype, span: now - waitsince, isfirst })
  // Taken before the change below sets `waitreply` to 0; afterwards nobody could tell whether a
  // reminder has to be updated.
  const wasOverdue = session.waitreply > 0
  chat.live.changeSession(session, { waitsince: 0, waitreply: 0, firstreplytime: firstreplytime || now })
  if (wasOverdue) pushReminder(office, session)
}
