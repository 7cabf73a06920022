/*
 * Works out what a page shows around the messages: whether somebody is there, who serves, which
 * form or question comes first and whether a rating may be given. chatState builds it anew on each
 * call from the live session and the settings, and returns early where one thing, such as a form,
 * takes the place of the rest. tellState sends it to the visitor's open pages, each in its
 * language. Beside that stand the usual waiting time and a way to remember a costly result for a
 * minute.
 */
import { visitorStatus } from '@/contract/enums'
import type { ChatState, CompanyCard } from '@/contract/visitorLink'
import { offersPerson } from '@/cloud/robots/answering/live/person'
import { suggestsQuestions } from '@/cloud/robots/answering/live/suggesting'
import { askedAbout, isRated } from '@/cloud/conversations/chat/acts/score'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { placeInQueue } from '@/cloud/conversations/chat/placeInQueue'
import { isLeftAlone } from '@/cloud/conversations/dialogueRules/absence'
import { findsNobody, formFor } from '@/cloud/crm/leaveMessages/form'
import { findsAgentGone } from '@/cloud/conversations/distribution/steps'
import type { Office } from '../office'
import { followerOf } from '@/cloud/channels/platformStandIn/wechatMenus'
import { shownRobot } from '@/cloud/robots/aiEmployees/robots'
import { servingNumber } from '@/cloud/conversations/widgets/look'
import { askedForm, askedQuestion } from '@/cloud/crm/visitorForms/asking'
import type { VisitorDoor } from './door'
import { anyoneOnline } from '@/cloud/company/agents/status'
import { agentCard, companyCard, shownAgent } from '@/cloud/company/profile/shown'
import { inLanguage, worded } from '@/cloud/language/languages/visitorTexts'

const MINUTE = 60_000
const ENOUGH = 5

const RECENT_ANSWERS = `SELECT c.firstspan AS time FROM sessions s JOIN counted_chats c USING (sessionid)
  WHERE s.createtime > ? AND c.firstspan IS NOT NULL ORDER BY s.createtime DESC LIMIT 50`

/** Where the visitor's conversation stands, in the language of the page that shows it. */
export function chatState(
  office: Office,
  visitorid: string,
  lng = office.chat.live.get(visitorid)?.lng ?? '',
): ChatState {
  const session = office.chat.live.get(visitorid)
  // Without a live session the visitor counts as gone, and still gets the card, the follower and
  // whether anyone is online.
  const status = session?.status ?? visitorStatus.leave
  const state: ChatState = { status, online: anyoneOnline(office), mayRate: false }
  const follower = followerOf(office.store, visitorid)
  if (follower) state.follower = follower
  const card = cardFor(office, session)
  if (card) state.card = card
  if (!session) return state
  const rated = askedAbout(office, session)
  // There must be a conversation to rate, not rated yet, and the visitor must not be blocked.
  state.mayRate = !!rated && !isRated(office, rated) && !session.isblack
  // Who waits in the queue gets the place in it and neither forms nor questions.
  if (status === visitorStatus.wait) return { ...state, ...placeInQueue(office, session, lng) }
  // From here on, online means there for this visitor, not for anybody: before a conversation it
  // can turn false, within one it is set anew.
  if (status === visitorStatus.visit && findsAgentGone(office, session)) state.online = false
  if (status === visitorStatus.chat) state.online = !isLeftAlone(office, session)
  if (findsNobody(office, session)) {
    // Agents can be there and have no room for this visitor.
    state.online = false
    // There may be no form to leave; then the steps below go on, with online already false.
    const leave = formFor(office, session, lng)
    if (leave) return { ...state, leave: inLanguage(leave, lng) }
  }
  const form = askedForm(office, session, lng)
  // A form comes before the question: while one is to be filled in, the question isn't sent.
  if (form) return { ...state, form: inLanguage(form, lng) }
  const question = askedQuestion(office, session, lng)
  if (question)
    return { ...state, question: { ...question, tip: worded(['question_tip'], question.tip, lng) } }
  const { currentoperatorid, currentoperatortype } = session
  // The type decides where the number is looked up: 0 is an agent, anything else a robot.
  const agent =
    currentoperatorid && (currentoperatortype ? shownRobot : shownAgent)(office, currentoperatorid)
  const tel = servingNumber(office, session)
  const person = offersPerson(office, session)
  const suggests = suggestsQuestions(office, session)
  return {
    ...state,
    ...(agent && { agent }),
    ...(tel && { tel }),
    ...(person && { person }),
    ...(suggests && { suggests }),
  }
}

/** Brings it to all open pages of the visitor. */
export const tellState = ({ office, lines }: VisitorDoor, visitorid: string): void =>
  lines.tell(visitorid, (lng) => ({ kind: 'state', state: chatState(office, visitorid, lng) }))

/** The agent's own card while one serves the visitor, before that the company's. */
function cardFor(office: Office, session: LiveSession | undefined): CompanyCard | undefined {
  if (!session?.currentoperatorid) return companyCard(office)
  // While a robot serves, there is no card at all, not even the company's.
  return session.currentoperatortype === 0 ? agentCard(office, session.currentoperatorid) : undefined
}

/** How many minutes half of the recent visitors waited at most for a first answer, once enough is known. */
export function usualMinutes({ store, clock }: Office): number | undefined {
  // Seven days back, in milliseconds.
  const since = clock.now().getTime() - 7 * 24 * 60 * MINUTE
  const times = (store.statement(RECENT_ANSWERS).all(since) as { time: number }[]).map(({ time }) => time)
  if (times.length < ENOUGH) return undefined
  // The times come in order of their sessions and are sorted by length first. Of 20, 40, 70, 100
  // and 200 seconds the third is taken, 70, which makes 2 minutes. With an even number it is the
  // upper of the two in the middle.
  const middle = times.sort((a, b) => a - b)[Math.floor(times.length / 2)]!
  // Rounded up and never 0, so an answer within seconds still reads as one minute.
  return Math.max(1, Math.ceil(middle / MINUTE))
}

/** Counts anew after a minute only, as many may ask. */
export function remembered<T>(office: Office, find: (office: Office) => T): () => T {
  // The value sits in an object so that a result of undefined is remembered like any other. If
  // find throws, nothing is kept and the next call tries again.
  let found: { value: T; until: number } | undefined
  return () => {
    const now = office.clock.elapsed()
    if (!found || now > found.until) found = { value: find(office), until: now + MINUTE }
    return found.value
  }
}
