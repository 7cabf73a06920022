import { accessway, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { mentions } from '@/contract/text/accents'
import type { Desk, Office } from '../../office'
import { takePart } from '../chat/acts/assign'
import type { LiveSession } from '../chat/liveSessions'
import type { VisitorTable } from '../chat/schema'
import { newId } from '../chat/visitors/visits'

/** Whether the agent's account wasn't deleted. */
export const isColleague = ({ store }: Pick<Office, 'store'>, agentid: number): boolean =>
  store.statement('SELECT 1 FROM agents WHERE id = ? AND deleted = 0').get(agentid) !== undefined

/** The conversation of two agents, whoever of them begins it. */
export function pairOf(one: number, other: number) {
  const [initiator, receiver] = [one, other].sort((a, b) => a - b) as [number, number]
  const visitorid = `colleagues-${initiator}-${receiver}`
  return { visitorid, accessway: accessway.colleague, initiator, receiver }
}

/** The agent's colleagues, by their ids, whose name, or the one that customers read, holds the word in small letters. */
export function colleaguesCalled({ store, agent }: Desk, word: string): number[] {
  const others = store
    .statement(
      `SELECT id, operatorname || char(10) || friendlyname AS names FROM agents
      WHERE deleted = 0 AND id <> ? ORDER BY id`,
    )
    .all(agent.id) as { id: number; names: string }[]
  return others.filter(({ names }) => mentions(names, word)).map(({ id }) => id)
}

/**
 * Colleagues write each other in a conversation of their own, one for each pair and for ever. It stands in the list of
 * who opened it, and of both once somebody has written.
 */
export function openColleagueChat(desk: Desk, colleague: number): string {
  const { store, chat, clock, agent } = desk
  if (!isColleague(desk, colleague) || colleague === agent.id) throw new ServiceError('operatorid_invalid')
  const pair = pairOf(agent.id, colleague)
  const { visitorid } = pair
  store.write(() => {
    const session = chat.live.get(visitorid) ?? chat.live.list(visitorid) ?? begin()
    takePart(desk, session, agent.id)
    chat.sync.sessionChanged(session)
  })
  return visitorid

  function begin(): LiveSession {
    store.run(store.query.insertInto('visitors').values(pair as VisitorTable))
    const createtime = clock.now().getTime()
    return chat.live.begin({ visitorid, sessionid: newId(), createtime, status: visitorStatus.chat })
  }
}

/** Nobody reads what is written to an account that was deleted. */
export const areBothThere = (
  office: Office,
  { initiator, receiver }: Pick<LiveSession, 'initiator' | 'receiver'>,
): boolean => isColleague(office, initiator) && isColleague(office, receiver)

/** Whoever writes reaches the other one, also when that one had closed the conversation. */
export function joinBoth(office: Office, session: LiveSession): void {
  if (!areBothThere(office, session)) throw new ServiceError('operatorid_invalid')
  takePart(office, session, session.initiator)
  takePart(office, session, session.receiver)
  office.chat.sync.sessionChanged(session)
}

/** Takes the conversation out of one agent's list. */
export function leaveColleagueChat({ store, chat, agent }: Desk, session: LiveSession): void {
  const others = session.chatoperatorids.split(',').filter((id) => id !== String(agent.id))
  store.write(() => {
    chat.live.changeSession(session, { chatoperatorids: others.join(',') })
    if (!others.length) chat.live.drop(session)
    chat.sync.sessionChanged(session)
  })
}
