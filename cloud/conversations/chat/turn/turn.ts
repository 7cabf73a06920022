import { msgType, visitorStatus } from '@/contract/enums'
import { recordFact } from '@/cloud/company/facts'
import type { FactRows } from '@/cloud/company/facts/schema'
import { countTakenBack, hasAgentAnswered } from '../../figures/counting'
import type { Office } from '../../../office'
import type { By } from '../acts/by'
import type { LiveSession } from '../liveSessions'
import { IS_SHOWN } from '../messages/forVisitor'
import { pushReminder } from './overdue'
import type { MessageRow } from '../schema'
import { openSince, openToNext, unansweredIn } from './unanswered'

/**
 * Whose turn it is in a conversation. Nobody else changes these two times:
 * - `waitsince`: since when whoever has the conversation owes the visitor a word, anew with each of them; 0 while the visitor
 *   has the next one. Marks and rules go by it.
 * - `askedsince`: since when the visitor has waited in all, whoever has the conversation.
 */
type Turn = Pick<LiveSession, 'waitsince' | 'askedsince'>

/** Nobody owes the visitor a word. */
export const over = { waitsince: 0, askedsince: 0, waitreply: 0 } as const

/** Whether nobody has to go on: the visitor has an answer to all that they have asked, or have asked `after` then. */
export const isSettled = (office: Office, { waitsince, sessionid }: LiveSession, after?: number): boolean =>
  !waitsince || !openSince(office, sessionid, after)

/** The visitor has written, or called for a person. */
export const asked = ({ waitsince, askedsince }: Turn, now: number): Turn => ({
  waitsince: waitsince || now,
  askedsince: askedsince || now,
})

/** An agent has got the conversation, and their own time to answer begins. */
export const taken = ({ waitsince }: Turn, now: number): Pick<LiveSession, 'waitsince' | 'waitreply'> => ({
  waitsince: waitsince && now,
  waitreply: 0,
})

/** Somebody else shall go on. The next word is theirs, whatever was said before. */
export function passedOn(office: Office, session: LiveSession, by: By): void {
  const { waitsince, askedsince, sessionid, vcount } = session
  const now = office.clock.now().getTime()
  const isGivenUp = by.type === 1
  // Who has said nothing waits for nobody.
  if (!isGivenUp && !vcount) return
  office.chat.live.changeSession(session, {
    waitsince: waitsince || now,
    // What an AI employee says as it gives up is no answer.
    askedsince: askedsince || (isGivenUp ? (unansweredIn(office, sessionid)[0]?.createtime ?? now) : 0),
  })
}

/**
 * An agent or an AI employee has said something to the visitor, whose wait is over; its length is kept. An answer to what came
 * earlier (`about`), as in a work order, leaves open what the visitor has asked since; "One moment" begins the wait anew, as the
 * answer is still to come.
 */
export function answered(
  office: Office,
  session: LiveSession,
  { id, type: agenttype }: By,
  { about = Infinity, isToCome = false } = {},
): void {
  const { store } = office
  const { sessionid, waitsince, askedsince, firstreplytime, waitreply } = session
  if (!waitsince || about < (askedsince || waitsince)) return
  const now = office.clock.now().getTime()
  // The first answer of an agent counts, be it after one of an AI employee.
  const isFirst =
    askedsince > 0 && (!firstreplytime || (agenttype === 0 && !hasAgentAnswered(store, sessionid)))
  // Who comes after an answer can write first, but answers nothing.
  if (askedsince) {
    const isfirst = isFirst ? 1 : 0
    const times = { span: now - waitsince, wait: now - askedsince, isfirst } as const
    recordFact(office, 'response_times', id, { sessionid, agenttype, ...times })
  }
  const since = about < Infinity && openSince(office, sessionid)
  office.chat.live.changeSession(session, {
    ...over,
    ...(since && { waitsince: Math.max(waitsince, since), askedsince: since }),
    ...(isToCome && { waitsince: now, askedsince }),
    firstreplytime: isFirst ? now : firstreplytime,
  })
  if (waitreply) pushReminder(office, session)
}

const NEXT = `SELECT m.*, (
    SELECT max(createtime) FROM messages t WHERE t.sessionid = m.sessionid AND t.id BETWEEN @id AND m.id
    AND t.msgtype IN (${msgType.operatortransferchat}, ${msgType.operatoracceptchat})
  ) AS taken
  FROM messages m WHERE sessionid = @sessionid AND id > @id AND msgtype IN (${msgType.operatormsg}, ${msgType.robotmsg})
  AND about IS NULL AND ${IS_SHOWN} ORDER BY id LIMIT 1`
const LATER = 'DELETE FROM response_times WHERE time >= ? AND sessionid = ? RETURNING *'
const FIRST = 'SELECT max(time) FROM response_times WHERE time >= ? AND sessionid = ? AND isfirst = 1'

const firstReply = ({ store }: Office, { createtime, sessionid }: LiveSession) =>
  (store.statement(FIRST).pluck().get(createtime, sessionid) as number | null) ?? 0

type Response = FactRows['response_times']

/** Whether a message was this answer: what was asked before it was still open. */
const isOf =
  ({ createtime }: MessageRow) =>
  ({ time, wait }: Response) =>
    time >= createtime && time - wait <= createtime

/**
 * What was said next is the answer now, for which the visitor has waited longer, but nobody longer than they had the conversation.
 * Where that answers another question it stays as it is. Figures count in the order of the answers.
 */
function answeredLater({ store }: Office, said: MessageRow): void {
  const { sessionid, id, createtime } = said
  const next = store.statement(NEXT).get({ sessionid, id }) as
    (MessageRow & { taken: number | null }) | undefined
  if (!next) return
  const responses = (store.statement(LATER).all(createtime, sessionid) as Response[]).toSorted(
    (one, other) => one.id - other.id,
  )
  const recalled = responses.find(isOf(said))
  const others = responses.filter((response) => response !== recalled)
  const own = others.find(isOf(next))
  if (recalled && own) own.isfirst ||= recalled.isfirst
  else if (recalled) {
    const { createtime: time, sender: agentid, msgtype, taken } = next
    const longer = time - recalled.time
    const span = Math.min(recalled.span + longer, time - (taken ?? 0))
    const agenttype = msgtype === msgType.robotmsg ? 1 : 0
    others.unshift({ ...recalled, time, agentid, agenttype, span, wait: recalled.wait + longer })
  }
  for (const row of others) store.run(store.query.insertInto('response_times').values(row))
}

const FORGET =
  'DELETE FROM response_times WHERE time >= ? AND sessionid = ? AND agenttype = 0 AND agentid = ?'

const UNSAY = 'UPDATE sessions SET ocount = ocount - 1 WHERE sessionid = ?'

/**
 * An agent has taken back what they said, so that it counts in no figure. Where it was the visitor's only answer they wait for one
 * again, from whoever has the conversation by then.
 */
export function takenBack(office: Office, session: LiveSession, said: MessageRow): void {
  const { store, chat, clock } = office
  const { sessionid, sender } = said
  const { status, currentoperatorid, currentoperatortype, waitsince, askedsince } = session
  const isHere = session.sessionid === sessionid
  countTakenBack(store, sessionid, sender)
  if (isHere) chat.live.count(session, { ocount: session.ocount - 1 })
  else store.statement(UNSAY).run(sessionid)
  const since = openSince(office, sessionid)
  if (!since || since > said.createtime) {
    answeredLater(office, said)
    if (isHere) chat.live.changeSession(session, { firstreplytime: firstReply(office, session) })
    return
  }
  if (isHere && askedsince && askedsince <= since) return
  store.statement(FORGET).run(since, sessionid, sender)
  const isServed = status === visitorStatus.chat || status === visitorStatus.wait
  if (!isHere || !isServed || currentoperatortype === 1) return
  const isOthers = currentoperatorid !== sender
  chat.live.changeSession(session, {
    waitsince: waitsince || clock.now().getTime(),
    askedsince: since,
    firstreplytime: firstReply(office, session),
    unread: isOthers ? Math.max(session.unread, 1) : session.unread,
  })
  openToNext(office, session)
  if (isOthers) chat.sync.openAgain(session, currentoperatorid)
}

/** A rule or an automation has answered. An AI employee leaves it at that; an agent still owes their own word. */
export function answeredByItself({ chat }: Office, session: LiveSession): void {
  if (session.currentoperatortype === 1) chat.live.changeSession(session, over)
}
