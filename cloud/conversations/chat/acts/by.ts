import type { Office } from '../../../office'

/** Who does something in a conversation: `type` 0 is an agent, 1 an AI employee. */
export interface By {
  id: number
  type: 0 | 1
}

/** Rules, flows and everything else that happens by itself. */
export const SERVICE: By = { id: 0, type: 0 }

export const agent = (id: number): By => ({ id, type: 0 })
export const robot = (id: number): By => ({ id, type: 1 })

/** The agent whom a fact without a type is counted for: what AI employees do is no agent's. */
export const agentOf = ({ id, type }: By): number => (type === 0 ? id : 0)

export function nameOf({ store }: Pick<Office, 'store'>, { id, type }: By): string {
  const sql = type
    ? 'SELECT name FROM robots WHERE id = ?'
    : 'SELECT operatorname AS name FROM agents WHERE id = ?'
  return (store.statement(sql).get(id) as { name: string } | undefined)?.name ?? ''
}
