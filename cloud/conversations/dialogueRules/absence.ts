import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import type { AccountEvents } from '@/cloud/company/agents/events'
import { isCutOff, TIME_TO_RETURN } from '@/cloud/company/agents/outage'
import { agent, nameOf } from '../chat/acts/by'
import { endAndKeep, endChat, overSince } from '../chat/acts/end'
import { joinQueue } from '../chat/acts/request'
import type { LiveSession } from '../chat/liveSessions'
import { addEvent } from '../chat/messages/messages'
import { servingQueue } from '../chat/queue'
import { isSettled, over } from '../chat/turn/turn'
import { longJob } from '@/cloud/ground/jobs/job'
import type { LongWork } from '@/cloud/ground/longWork'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { anyoneOnline, anyoneToCome } from '@/cloud/company/agents/status'

const END = 1
const KEEP = 2

/** The conversations of an agent who is gone go back to the queue or end, as the company wants. */
export const leaveConversations = longJob<{ agentid: number }>({
  name: 'conversations of absent agents',
  *work(office, { agentid }) {
    if (isCutOff(office)) return awaitReturn(office, agentid)
    yield* release(office, agentid)
  },
})

export function expectReturn(office: Office, { agentid, status }: AccountEvents['statusChanged']): void {
  if (status === operatorStatus.offline) awaitReturn(office, agentid)
}

/** Each absence has the whole time: what was ordered for an earlier one is over. */
function awaitReturn({ jobs }: Office, agentid: number): void {
  const about = String(agentid)
  jobs.cancel(leaveConversations, about)
  jobs.add(leaveConversations, { agentid }, { after: TIME_TO_RETURN, about })
}

/** An agent who left as the service stopped has been gone since then. */
const LEFT = 'SELECT max(until) FROM agent_states WHERE agentid = ?'

const IS_GONE = `SELECT 1 FROM agents WHERE id = ? AND status = ${operatorStatus.offline}`

function* release(office: Office, agentid: number): LongWork {
  const { store, chat } = office
  const rule = readSetting(store, 'opofflineautoend')
  if (rule === KEEP) return
  /** Who has their answer waits for nobody who is busy. */
  const isOver = (isAnswered: boolean) =>
    rule === END || !(isAnswered ? anyoneOnline(office) : anyoneToCome(office))
  const nickname = nameOf(office, agent(agentid))
  const left = store.statement(LEFT).pluck().get(agentid) as number
  for (const session of chat.live.each()) {
    const { accessway: channel, currentoperatorid, currentoperatortype } = session
    const isServed = session.status === visitorStatus.chat && currentoperatortype === 0
    if (!isServed || currentoperatorid !== agentid || channel === accessway.colleague) continue
    if (!store.statement(IS_GONE).get(agentid)) return
    const isAnswered = isSettled(office, session)
    if (isOver(isAnswered)) {
      const endtime = overSince(session, left)
      endAndKeep(office, session, (isOpen) => {
        const extra = isOpen ? { extra: JSON.stringify({ unserved: 1 }) } : {}
        endChat(office, session, 'offlineclosechat', { nickname, ...extra }, { endtime })
      })
    } else
      store.write(() => {
        addEvent(office, session, 'chatautoback', {})
        if (isAnswered) chat.live.changeSession(session, over)
        joinQueue(office, session)
      })
    yield
  }
  yield* servingQueue(office)
}

/** Whether the company leaves a conversation with an agent who is gone: what the visitor writes waits until they are back. */
export const isLeftAlone = (
  { store }: Office,
  { status, currentoperatorid, currentoperatortype }: LiveSession,
): boolean =>
  status === visitorStatus.chat &&
  currentoperatortype === 0 &&
  readSetting(store, 'opofflineautoend') === KEEP &&
  store.statement(IS_GONE).get(currentoperatorid) !== undefined
