import type { Desk } from '../../office'

const LEFT = `SELECT 1 FROM leave_messages m WHERE m.visitorid = @visitorid AND (@seesAll OR EXISTS (
    SELECT 1 FROM leave_agents a WHERE a.agentid = @agentid AND a.leaveid = m.id
  )) LIMIT 1`

/** Whether the visitor has left a message that the agent may open. */
export function opensLeftOf({ store, agent }: Pick<Desk, 'agent' | 'store'>, visitorid: string): boolean {
  if (!agent.may('k21')) return false
  const seesAll = Number(agent.may('k22'))
  return store.statement(LEFT).get({ visitorid, seesAll, agentid: agent.id }) !== undefined
}
