import { mayRead } from '@/contract/conversationRights'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { withStars } from '../sensitiveWords/forRobots'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../../office'
import { maskCard } from '../sensitiveWords/answers'
import { maskWords } from '../sensitiveWords/filter'
import { readSetting } from '@/cloud/ground/settings/records'
import { endChat, overSince } from './acts/end'
import { requestChat } from './acts/request'
import { askedAbout, isRated, toRate } from './acts/score'
import { extraOf, withExtra } from './messages/forVisitor'
import { forgetHandover } from './routing/handovers'
import type { LiveSession } from './liveSessions'
import { addMessage, contentText, findMessage } from './messages/messages'
import { passing } from './turn/overdue'
import { serveQueue } from './queue'
import { companyTag } from './ratingTags'
import { isLastWord } from './turn/unanswered'
import { currentSession } from './visitors/visits'
import { sendAwayReply } from './acts/welcome'
import { worded } from './messages/worded'

/** A visitor sends something: the first message asks for the conversation. */
export function visitorWrites(
  office: Office,
  visitorid: string,
  message: { contenttype: number; content: string; clientmsgid: string },
): Message {
  return office.store.write(() => {
    // Sent again after a lost answer: by now the conversation may be over, and this must not begin another.
    const { status } = office.chat.live.get(visitorid) ?? {}
    const isRunning = status === visitorStatus.chat || status === visitorStatus.wait
    const known = isRunning ? undefined : findMessage(office, visitorid, message.clientmsgid)
    if (known) return known
    const former = currentSession(office, visitorid)
    if (former.isblack) throw new ServiceError('block_error')
    const isLast = isLastWord(office, former, message)
    if (isRunning && !isLast) office.events.tell('resumes', { visitorid, sessionid: former.sessionid })
    const session = currentSession(office, visitorid)
    // An agent who has just got free is for those who have waited.
    if (!isRunning) serveQueue(office)
    requestChat(office, session, !isLast)
    const content = masked(office, session, message)
    const original = content === message.content ? undefined : message.content
    const receiver = receiverIn(session)
    // Whoever gets the lead also gets what is left with it.
    office.events.tell('writes', { visitorid, contenttype: message.contenttype, content, receiver })
    const stored = addMessage(office, session, {
      ...message,
      content,
      original,
      msgtype: msgType.visitormsg,
      receiver,
    })
    if (!isLast) sendAwayReply(office, session)
    return stored
  })
}

/** The agent for whom a visitor's message is; 0 while nobody or an AI employee serves. */
const receiverIn = ({ currentoperatorid, currentoperatortype }: LiveSession): number =>
  currentoperatortype === 0 ? currentoperatorid : 0

/** Agents get stars in place of the words that the company, or the AI employee that serves, doesn't let them read. */
function masked(
  { store }: Office,
  { accessway, currentoperatorid, currentoperatortype }: LiveSession,
  { contenttype, content }: { contenttype: number; content: string },
): string {
  const isCard = contenttype === contentType.dymsgcard
  const keys = isCard ? ['content'] : worded[contenttype]
  if (!keys) return content
  const given = JSON.parse(content) as Record<string, string>
  const byCompany = replaced(given, keys, (text) =>
    isCard ? maskCard(store, accessway, text) : maskWords(store, 'visitor', accessway, text),
  )
  const isRobots = currentoperatortype === 1 && !isCard
  const byRobot = replaced(byCompany, keys, (text) =>
    isRobots ? withStars(store, currentoperatorid, text) : text,
  )
  if (byRobot === given) return content
  return withExtra(JSON.stringify(byRobot), {
    ...extraOf(content),
    ...(byCompany !== given && { entsenshit: 1 }),
    ...(byRobot !== byCompany && { botsenshit: 1 }),
  })
}

/** Other words at these places; the very same where none of them changes. */
function replaced(
  given: Record<string, string>,
  keys: readonly string[],
  read: (text: string) => string,
): Record<string, string> {
  const words = Object.fromEntries(keys.map((key) => [key, read(given[key] ?? '')]))
  return keys.every((key) => words[key] === (given[key] ?? '')) ? given : { ...given, ...words }
}

/** What the visitor is typing shows where the conversation is open, to whom and as it would once it is sent. */
export function visitorTypes({ store, clock, chat }: Office, visitorid: string, text: string): void {
  const session = chat.live.get(visitorid)
  if (!session) return
  const content = maskWords(store, 'visitor', session.accessway, text, true)
  const typing = passing(clock, visitorid, 'visitorinputting', JSON.stringify({ content }))
  const sent = { msgtype: msgType.visitormsg, sender: '', receiver: receiverIn(session) || '' } as const
  chat.sync.pushToOpeners(session, 'JSChat.onVisitorInputting', typing, (watcher) =>
    mayRead(session, sent, watcher),
  )
}

/** The visitor has seen the messages up to `seqid`. */
export function visitorReads({ chat }: Office, visitorid: string, seqid: number): void {
  const session = chat.live.get(visitorid)
  if (!session || seqid <= session.maxseqid) return
  chat.live.changeSession(session, { maxseqid: seqid })
  chat.sync.pushToOpeners(session, 'JSChat.onCSeqIdUpdate', { maxseqid: seqid })
}

/** The visitor rates the conversation about which they were asked, running or ended; the first rating counts. */
export function visitorRates(
  office: Office,
  visitorid: string,
  given: MessageContents['score'],
  clientmsgid: string,
  invitation?: number,
): Message {
  const { store, chat, events } = office
  const session = chat.live.get(visitorid)
  if (!session) throw new ServiceError('session_not_exist')
  const { accepttime, sessionid, lastchatoid, lastchatotype } =
    askedAbout(office, session, invitation) ?? toRate(office, session)
  if (!accepttime) throw new ServiceError('session_not_exist')
  if (session.isblack) throw new ServiceError('block_error')
  const setting = readSetting(store, 'evatset')
  const rating = {
    ...given,
    tags: given.tags.map((tag) => companyTag(setting, given.score, tag)),
    remark: maskWords(store, 'visitor', session.accessway, given.remark),
  }
  return store.write(() => {
    const known = findMessage(office, visitorid, clientmsgid)
    if (known) return known
    if (isRated(office, { sessionid })) throw new ServiceError('session_status_error')
    const { score, tags, remark } = rating
    const agentid = lastchatotype === 0 ? lastchatoid : 0
    recordFact(office, 'scores', agentid, { sessionid, visitorid, score, tags: JSON.stringify(tags), remark })
    events.tell('rated', { visitorid, sessionid, rating })
    return addMessage(
      office,
      { ...session, sessionid },
      {
        msgtype: msgType.collectmsg,
        contenttype: contentType.score,
        content: contentText('score', rating),
        clientmsgid,
      },
    )
  })
}

/** The visitor ends the conversation and stays on the page. */
export function visitorEnds(office: Office, visitorid: string): void {
  const session = office.chat.live.get(visitorid)
  if (session) endChat(office, session, 'visitorendchat', {})
}

/** The visitor is gone from the page, as it turns out `since` an earlier time: the service may have been down for a night. */
export function visitorLeaves(office: Office, visitorid: string, since = office.clock.now().getTime()): void {
  const { store, chat, events } = office
  const session = chat.live.get(visitorid)
  if (!session) return
  const { sessionid } = session
  const leavetime = overSince(session, since)
  store.write(() => {
    events.tell('left', { visitorid, sessionid })
    forgetHandover(office, visitorid)
    const hasWaited = session.status === visitorStatus.wait && session.waitsince > 0
    endChat(office, session, 'visitorendchat', {}, { isGone: true, endtime: leavetime })
    if (hasWaited) events.tell('unserved', { visitorid, sessionid, after: sessionid })
    if (session.status === visitorStatus.leave) return
    chat.live.changeSession(session, { status: visitorStatus.leave, leavetime })
    chat.sync.sessionChanged(session)
  })
}
