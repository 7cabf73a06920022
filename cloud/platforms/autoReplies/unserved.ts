import { isWebChannel } from '@/contract/channelRules'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { languageCode } from '@/contract/visitorLanguages'
import { languageOf } from '@/cloud/language/words/smallTalk'
import { languageIn } from '@/cloud/language/languages/detect'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { IS_SHOWN, withExtra } from '@/cloud/conversations/chat/messages/forVisitor'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { placeInQueue } from '@/cloud/conversations/chat/placeInQueue'
import { isInReach } from '@/cloud/conversations/chat/messages/reach'
import { isLastWord, unansweredIn } from '@/cloud/conversations/chat/turn/unanswered'
import { findsNobody, formFor } from '@/cloud/crm/leaveMessages/form'
import { isUnserved } from '@/cloud/crm/leaveMessages/recording'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { companyOf } from '@/cloud/company/profile/shown'
import { isSystems, visitorText } from '@/cloud/language/languages/visitorTexts'
import { answersByItself, usualRules } from './inForce'
import { answer, receivedRules, send } from './replying'

// What customers are told whom nobody serves. Where they stand, the page of a website shows; on platforms only a message can.

const { visitormsg, operatormsg, robotmsg, autoreply, keywordmsg, offlineclosechat } = msgType
const DAY = 24 * 3_600_000

const LAST_SAID = `SELECT msgtype FROM messages
  WHERE sessionid = ? AND msgtype IN (${visitormsg}, ${robotmsg}, ${autoreply}, ${keywordmsg}) ORDER BY id DESC LIMIT 1`

const LAST_ANSWER = `SELECT json_extract(content, '$.content') FROM messages m
  WHERE sessionid = ? AND msgtype IN (${operatormsg}, ${robotmsg}, ${autoreply}, ${keywordmsg}) AND ${IS_SHOWN}
  ORDER BY id DESC LIMIT 1`

/** The company's words are typed, as the page of a website shows them. */
const tell = (office: Office, session: LiveSession, text: string) => {
  const content = withExtra(JSON.stringify({ content: plainAsMarkup(text) }), { unserved: 1 })
  send(office, session, [{ contenttype: contentType.txt, content }])
}

const WRITTEN = `SELECT json_extract(content, '$.content') FROM messages
  WHERE sessionid IN (?, ?) AND msgtype = ${visitormsg} AND contenttype = ${contentType.txt} ORDER BY id DESC LIMIT 5`

/**
 * What they wrote last tells more than the language that the company has set for platforms. Their first words can be answered before
 * `learnLanguage` has heard them, and a picture or a number says nothing.
 */
function languageFor(office: Office, { sessionid, lastsid, lng }: LiveSession): string {
  const words = office.store.statement(WRITTEN).pluck().all(sessionid, lastsid).reverse().join('\n')
  const first = lng ? undefined : languageIn(words)
  return languageOf(words, lng || (first ? languageCode(first) : companyOf(office).language))
}

/** On a website only those who are still there, and whom the page doesn't ask for more of their message because nobody goes on. */
function hears(office: Office, session: LiveSession): boolean {
  if (!isWebChannel(session.accessway)) return isInReach(office, session)
  const { status, unserved, endtype } = session
  const isLeft = unserved > 0 || endtype === offlineclosechat
  return (
    status === visitorStatus.visit && !(isLeft && findsNobody(office, session) && formFor(office, session))
  )
}

/**
 * Whom an AI employee leaves without a word, and nobody takes, has the answer to messages that rested until then. Everybody
 * else learns that their message was kept.
 */
export function replyUnserved(office: Office, { visitorid, after }: ChatEvents['unserved']): void {
  const session = office.chat.live.get(visitorid)
  if (!after || !session || session.isblack) return
  const last = office.store.statement(LAST_SAID).pluck().get(after)
  const hasRested = session.lastchatotype === 1 && last === visitormsg && answersByItself(session)
  const rules = hasRested ? receivedRules(office, session) : []
  if (rules.length) return answer(office, session, rules)
  if (!hears(office, session)) return
  if (!unansweredIn(office, after).length) return
  const text = visitorText('leave_done', languageFor(office, session))
  // Who waited while nobody was to come has read it already.
  if (office.store.statement(LAST_ANSWER).pluck().get(after) !== plainAsMarkup(text))
    tell(office, session, text)
}

/** A welcome tells nothing of it. */
const TOLD = `SELECT createtime, content ->> 'content' AS text FROM messages
  WHERE sessionid = ? AND msgtype = ${autoreply} AND content ->> 'extra' LIKE '%"unserved"%' AND id > coalesce((
    SELECT max(id) FROM messages m WHERE sessionid = ? AND msgtype IN (${operatormsg}, ${robotmsg}) AND ${IS_SHOWN}
  ), 0)`

/**
 * Whoever writes while nobody is there reads it too, once a day until somebody speaks to them, and once more if their first "hi" was
 * taken for another language; whoever waits for an agent who is to come reads their place in the queue, once.
 */
export function replyAlone(office: Office, { visitorid, message, by }: EventTypes['asked']): void {
  const session = office.chat.live.get(visitorid)
  if (!session || isWebChannel(session.accessway)) return
  const isWaiting = session.status === visitorStatus.wait
  if (!(isWaiting || isUnserved(session)) || session.isblack) return
  if (isLastWord(office, session, message)) return
  if (by || usualRules(office, session).length) return
  const { sessionid } = session
  const language = languageFor(office, session)
  const kept = visitorText('leave_done', language)
  const told = office.store.statement(TOLD).all(sessionid, sessionid) as {
    createtime: number
    text: string
  }[]
  const isTold = ({ createtime, text }: (typeof told)[number]) =>
    (isWaiting || message.createtime - createtime < DAY) && (text === kept || !isSystems('leave_done', text))
  if (told.some(isTold)) return
  if (isWaiting) tellPlace(office, session, language)
  else tell(office, session, kept)
}

/** Who has lost their agent, or has asked an AI employee for one, learns at once that they wait for the next. */
export function tellQueued(office: Office, { visitorid }: ChatEvents['queued']): void {
  const session = office.chat.live.get(visitorid)
  if (!session || isWebChannel(session.accessway) || !session.accepttime || !session.askedsince) return
  tellPlace(office, session, languageFor(office, session))
}

function tellPlace(office: Office, session: LiveSession, language: string): void {
  if (session.status !== visitorStatus.wait) return
  const { queueText } = placeInQueue(office, session, language)
  if (queueText) tell(office, session, queueText)
}
