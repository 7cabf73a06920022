/*
 * Answers what a window asks about a single conversation: opening it, paging back, marking it
 * read, writing, signs of typing and the request for a score. Opening also records the
 * conversation as the agent's open one, which `changeInputState` later relies on because it is
 * given no visitor. Loaded messages pass through `readable`, which leaves out what the agent may
 * not read. Texts and score requests take their turn in the conversation's queue, so that they
 * happen in the order in which they were asked for.
 */
import { mayRead, mayReply } from '@/contract/conversationRights'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { isVisible } from '@/contract/sessionFilter'
import { answers } from '../../../area'
import type { Desk } from '../../../office'
import { demand, sessionFor } from '../access'
import { agent } from '../../chat/acts/by'
import { inviteScore, isRated, toRate } from '../../chat/acts/score'
import { tellVisitor } from '../../chat/messages/forVisitor'
import type { LiveSession } from '../../chat/liveSessions'
import { inOrder, inOrderAfter } from '../inOrder'
import { latestMessages, pageVisits } from '../../chat/messages/messages'
import { pastSession } from '../pastSessions'
import { isExpired, isGone, isInReach } from '../../chat/messages/reach'
import { readMessages } from '../reading'
import { asSent, sendMessage, type Outgoing } from '../sending'
import { translated } from '../translating'

/** As many messages as a window takes at once without a pause. */
const PAGE = 200

export const conversationOperations = answers('hostChat', {
  loadConversation(desk, visitorid) {
    const { chat, agent } = desk
    const session = sessionFor(desk, visitorid)
    // Set after `sessionFor`, so a refused conversation doesn't become the open one.
    chat.sync.setOpen(agent.id, visitorid)
    // One more than a page is asked for, to learn whether older ones exist: 201 found means
    // `hasmore`, and the oldest is dropped; 200 found is the whole conversation.
    const latest = latestMessages(desk, session.sessionid, PAGE + 1)
    const hasmore = latest.length > PAGE
    const messages = hasmore ? latest.slice(1) : latest
    return {
      Session: chat.sync.forAgent(session, agent.id),
      Visitorid: visitorid,
      // The page where the visitor is now may have been opened long before, or for another conversation.
      Messages: [
        ...(messages.some(isTrack) ? [] : pageVisits(desk, session.sessionid).slice(-1)),
        ...readable(desk, session, messages),
      ],
      hasmore,
    }
  },

  loadEarlierMessages(desk, { visitorid, sessionid, seqid }) {
    const session = sessionFor(desk, visitorid)
    // The window may have begun with the conversation before.
    if (session.sessionid !== sessionid)
      demand(isVisible(pastSession(desk, visitorid, sessionid), desk.chat.sync.watcher(desk.agent.id)!))
    let before = seqid
    // A whole page may belong to other agents, or tell of opened pages alone, which the stream leaves out; nothing at all
    // says that the conversation begins here.
    for (;;) {
      const messages = latestMessages(desk, sessionid, PAGE, before)
      const read = readable(desk, session, messages).filter((message) => !isTrack(message))
      if (read.length || !messages.length) return read
      // Messages come oldest first, so the first one bounds the next, older page. Without this
      // step the loop would read the same page again.
      before = messages[0]!.seqid
    }
  },

  loadTrackMessages: (desk, visitorid) => pageVisits(desk, sessionFor(desk, visitorid).sessionid),

  readMessages: (desk, { visitorid, seqid }) => readMessages(desk, sessionFor(desk, visitorid), seqid),

  sendText: (desk, message) => send(desk, message),
  sendMsg: (desk, message) => send(desk, message),

  inputting(desk, { visitorid }) {
    const session = sessionFor(desk, visitorid)
    // A typing sign is no more than a hint, so it is dropped in silence where a message would be
    // refused.
    if (!mayReply(session, desk.agent) || session.isblack) return
    tellVisitor(desk, session, { kind: 'typing', agentid: desk.agent.id, typing: true })
  },

  changeInputState(desk) {
    const { chat, agent } = desk
    // Where the agent has no window or no conversation open, nobody is told.
    const session = chat.live.get(chat.sync.watcher(agent.id)?.open ?? '')
    if (session) tellVisitor(desk, session, { kind: 'typing', agentid: agent.id, typing: false })
  },

  inviteScore: (desk, { visitorid }) => inOrder(desk, visitorid, () => askForScore(desk, visitorid)),
})

/**
 * Runs when its turn has come, so status and rights are judged as they are then. The first check
 * that fails chooses the error: a talk between colleagues gives `session_status_error`, whatever
 * else stands against it.
 */
function askForScore(desk: Desk, visitorid: string): void {
  const session = sessionFor(desk, visitorid)
  const { status, accessway: channel } = session
  if (status !== visitorStatus.chat || channel === accessway.colleague) {
    throw new ServiceError('session_status_error')
  }
  demand(mayReply(session, desk.agent))
  if (session.isblack) throw new ServiceError('block_error')
  if (!isInReach(desk, session)) throw new ServiceError('timeout_error')
  if (isExpired(desk, session)) throw new ServiceError('token_error')
  if (isGone(desk, session)) throw new ServiceError('accessway_error')
  if (isRated(desk, toRate(desk, session))) throw new ServiceError('limit_error')
  inviteScore(desk, session, agent(desk.agent.id))
}

const isTrack = ({ msgtype }: Message) => msgtype === msgType.trackmsg

/**
 * Expects the agent to have a watcher. One who sees all gets the same array back, without a check
 * of each message.
 */
function readable({ chat, agent }: Desk, session: LiveSession, messages: Message[]): Message[] {
  const viewer = chat.sync.watcher(agent.id)!
  return viewer.seesAll ? messages : messages.filter((message) => mayRead(session, message, viewer))
}

function send(desk: Desk, given: Outgoing): void | Promise<void> {
  // Done before queueing, so a message refused here never takes a turn.
  const message = asSent(desk, given)
  const { visitorid } = message
  const translating = translated(desk, message)
  // A text to be translated takes its place in the queue now and is sent once the translation is
  // there, so later messages don't overtake it.
  return translating
    ? inOrderAfter(desk, visitorid, translating, (text) => void sendMessage(desk, text))
    : inOrder(desk, visitorid, () => void sendMessage(desk, message))
}
