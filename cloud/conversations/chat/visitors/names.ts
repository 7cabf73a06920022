/*
 * Turns agent ids and conversations into names to show or search by.
 */
import { accessway } from '@/contract/enums'
import type { Listed } from '@/contract/sessionFilter'
import type { Desk, Office } from '../../../office'

/**
 * A deleted account still gives its name, since `deleted` isn't checked; an unknown id gives ''.
 */
export function agentName({ store }: Pick<Office, 'store'>, agentid: number): string {
  const row = store.statement('SELECT operatorname AS name FROM agents WHERE id = ?').get(agentid)
  return (row as { name: string } | undefined)?.name ?? ''
}

/** What a conversation can be found by: the visitor's names, or the colleague's. */
export function namesOf(desk: Desk, session: Listed): string[] {
  const { accessway: channel, initiator, receiver, remark, nickname } = session
  if (channel !== accessway.colleague) return [remark, nickname]
  // With initiator 3 and receiver 8, agent 3 gets the name of 8.
  return [agentName(desk, initiator === desk.agent.id ? receiver : initiator)]
}
