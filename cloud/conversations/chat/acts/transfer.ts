import { accessway, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { recordFact } from '@/cloud/company/facts'
import { longJob } from '@/cloud/ground/jobs/job'
import type { LongWork } from '@/cloud/ground/longWork'
import type { Office } from '../../../office'
import { keepHandover } from '../routing/handovers'
import type { LiveSession } from '../liveSessions'
import { addEvent } from '../messages/messages'
import { isSettled, passedOn } from '../turn/turn'
import { outcomeOf, route, type Outcome } from '../routing/route'
import type { Decision } from '../routing/step'
import { assign, assignRobot } from './assign'
import { agent, agentOf, nameOf, robot, SERVICE, type By } from './by'
import { end } from './end'
import { giveUp } from './giveUp'
import { joinQueue } from './request'

/**
 * Hands a conversation to somebody, who need not be free, with a line for them. They owe the visitor the next word, unless all is
 * answered.
 */
export function transfer(
  office: Office,
  session: LiveSession,
  by: By,
  to: By,
  remark = '',
  isAnswered = false,
): void {
  const { store, events } = office
  const { visitorid, sessionid } = session
  const from: By = { id: session.currentoperatorid, type: session.currentoperatortype === 1 ? 1 : 0 }
  store.write(() => {
    if (by.type === 0) {
      const names = { nickname: nameOf(office, by), targetname: nameOf(office, to) }
      const told = { sender: by.id, receiver: to.id, ...names, remark }
      addEvent(office, session, 'operatortransferchat', { ...told, ...(isAnswered && { answered: 1 }) })
    }
    const move = { fromid: from.id, fromtype: from.type, toid: to.id, totype: to.type }
    recordFact(office, 'chat_transfers', agentOf(by), { sessionid, ...move })
    if (to.type === 1) assignRobot(office, session, to.id)
    else {
      if (!isAnswered && (by.type === 1 || by.id !== to.id)) passedOn(office, session, by)
      assign(office, session, to.id, { by, ...(by.type === 1 && { event: 'operatoracceptchat' }) })
    }
    events.tell('transferred', { visitorid, sessionid, by, from, to })
  })
}

interface Handover {
  /** Who shall go on; when none of them is free, or without it, the routing steps are asked. */
  to?: Decision
  /** Why an AI employee gives up: 0 not understood several times, 1 a keyword, 2 the visitor asked for a person. */
  reason?: number
  remark?: string
}

/**
 * Finds somebody else for a conversation that is served or waits; where all is answered and nobody is free it is over. What an AI
 * employee hands over isn't answered by what it says as it gives up, and doesn't go to another one. Tells what became of it.
 */
export function handOver(
  office: Office,
  session: LiveSession,
  by: By,
  { to, reason = 2, remark }: Handover = {},
): Outcome {
  const { status, currentoperatorid, currentoperatortype } = session
  const isWaiting = status === visitorStatus.wait
  if (!isWaiting && status !== visitorStatus.chat) throw new ServiceError('session_status_error')
  // Nobody could go on with whom an agent has blocked.
  if (session.isblack) {
    end(office, session, SERVICE)
    return { to: 'refuse', error: 'block_error' }
  }
  const mayTake = (agentid: number) => currentoperatortype === 1 || agentid !== currentoperatorid
  const isAnswered = by.type === 0 && !isWaiting && isSettled(office, session)
  return office.store.write(() => {
    if (by.type === 1) {
      addEvent(office, session, 'robottooperator', { reason })
      keepHandover(office, session.visitorid, to)
    }
    const outcome =
      (to && outcomeOf(office, session, to, { mayTake })) ??
      route(office, session, {
        kinds: by.type === 1 ? ['agents', 'rest'] : ['robots', 'agents', 'rest'],
        mayTake,
      })
    if (outcome.to === 'agent' || outcome.to === 'robot') {
      const next = outcome.to === 'agent' ? agent(outcome.agentid) : robot(outcome.robotid)
      // Where somebody was chosen to go on, a word of theirs is due all the same.
      if (!isWaiting) transfer(office, session, by, next, remark, isAnswered && !to)
      else if (next.type === 1) assignRobot(office, session, next.id)
      else {
        passedOn(office, session, by)
        assign(office, session, next.id, { event: 'operatoracceptchat', by })
      }
    } else if (isAnswered || outcome.to === 'refuse') end(office, session, SERVICE)
    else if (outcome.to === 'leaveMessage') giveUp(office, session)
    else if (!isWaiting) {
      if (by.type === 0) addEvent(office, session, 'chatautoback', {})
      passedOn(office, session, by)
      joinQueue(office, session)
    }
    return outcome
  })
}

/** The conversations of somebody who no longer serves go to others, or wait for one. */
export function* handOverAll(
  office: Office,
  from: By,
  pass = (session: LiveSession): void => void handOver(office, session, from),
): LongWork {
  for (const session of office.chat.live.each()) {
    const { status, currentoperatorid, currentoperatortype, accessway: channel } = session
    const isServed =
      status === visitorStatus.chat && currentoperatortype === from.type && currentoperatorid === from.id
    if (!isServed || channel === accessway.colleague) continue
    const error = office.store.attempt(() => pass(session))
    if (error) office.log.error('handing over', error)
    yield
  }
}

export const replacingAgent = longJob<number>({
  name: 'conversations of a former agent',
  work: (office, agentid) => handOverAll(office, agent(agentid)),
})
