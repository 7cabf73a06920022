import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { robot } from '../chat/acts/by'
import { end } from '../chat/acts/end'
import { deliver } from '../chat/acts/say'
import { handOver } from '../chat/acts/transfer'
import type { ChatEvents } from '../chat/events'
import type { LiveSession } from '../chat/liveSessions'
import type { Decision } from '../chat/routing/step'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { answer, greet, type Asked, type Next, type Reply } from './answer'
import { forget, keepInMind, remember } from './memory'

interface Question {
  visitorid: string
  sessionid: string
  robotid: number
  asked: Asked
}

/** How long it seems to think, by its rhythm: fast, usual, calm. */
const PAUSES = [0, 2_000, 5_000]

function pauseOf({ store }: Office, robotid: number): number {
  const { enabled, rhythm } = readSetting(store, 'reception_basic', robotid).humanlike
  return enabled ? PAUSES[rhythm]! : 0
}

/** Orders the answer within the change that stores the question: neither is there without the other. */
export function hear(office: Office, { visitorid, sessionid, message }: ChatEvents['message']): void {
  if (message.msgtype !== msgType.visitormsg) return
  const session = office.chat.live.get(visitorid)
  if (session?.status !== visitorStatus.chat || session.currentoperatortype !== 1) return
  const robotid = session.currentoperatorid
  const asked = { text: textOf(message), contenttype: message.contenttype }
  const at = office.clock.now().getTime() + pauseOf(office, robotid)
  office.jobs.add(answering, { visitorid, sessionid, robotid, asked }, { at, about: sessionid })
}

const textOf = ({ contenttype, content }: ChatEvents['message']['message']) =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

export const answering = job<Question>({
  name: 'robot answer',
  change(office, { visitorid, sessionid, robotid, asked }) {
    const session = office.chat.live.get(visitorid)
    // An agent may have taken over meanwhile, or the conversation is another one.
    if (session?.sessionid !== sessionid || session.currentoperatortype !== 1) return
    if (session.currentoperatorid !== robotid) return
    const turn = answer(office.store, robotid, asked, remember(office.store, sessionid))
    keepInMind(office.store, sessionid, turn.memory)
    speak(office, session, robotid, turn.replies)
    if (turn.next) goOn(office, session, robotid, turn.next)
  },
})

/** Its first words, when it takes a visitor. */
export function welcome(office: Office, { visitorid, by, isFirst }: ChatEvents['accepted']): void {
  const session = office.chat.live.get(visitorid)
  if (by.type === 1 && isFirst && session) speak(office, session, by.id, greet(office.store, by.id))
}

export const leave = ({ store }: Office, { sessionid }: ChatEvents['ended']): void => forget(store, sessionid)

function speak(office: Office, session: LiveSession, robotid: number, replies: readonly Reply[]): void {
  for (const { contenttype, content, extra } of replies) {
    const marked = extra ? { ...content, extra: JSON.stringify(extra) } : content
    deliver(office, session, robot(robotid), { contenttype, content: JSON.stringify(marked) })
  }
}

function goOn(office: Office, session: LiveSession, robotid: number, next: Next): void {
  if (next.to === 'end') return end(office, session, robot(robotid))
  handOver(office, session, robot(robotid), { reason: next.reason, to: wanted(next) })
}

/** The agents whom a keyword names, in their order; what happens when none of them is free is said too. */
function wanted({ rule }: Extract<Next, { to: 'agents' }>): Decision | undefined {
  if (!rule?.allot) return undefined
  const agents = (JSON.parse(rule.targets || '[]') as { oid: number }[]).map(({ oid }) => Number(oid))
  if (!agents.length) return undefined
  return { to: 'agents', agents, inOrder: true, ...(!rule.unmatch && { otherwise: 'leaveMessage' }) }
}
