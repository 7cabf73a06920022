import { agentsWith } from '@/cloud/company/agents/rights'
import type { Desk } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

/** Whose customers an agent may see and change: everybody's, or their own with or without the public pool. */
export interface Reader {
  id: number
  seesAll: boolean
  seesPool: boolean
}

export const readerOf = ({ agent }: Pick<Desk, 'agent'>): Reader => ({
  id: agent.id,
  seesAll: agent.may('k14'),
  seesPool: agent.may('k15'),
})

/** The owners whose customers the agent may see, 0 for the public pool; none for everybody's. */
export const ownersFor = ({ id, seesAll, seesPool }: Reader): number[] | undefined =>
  seesAll ? undefined : seesPool ? [0, id] : [id]

export const isOpenTo = (owneroid: number, reader: Reader): boolean =>
  ownersFor(reader)?.includes(owneroid) ?? true

/** Whoever may not open customers owns none: on their list nobody would find one. */
export const canOwn = (store: Store, agentid: number): boolean => agentsWith(store, 'k13').includes(agentid)

/** Whether the visitor is a customer whom the agent finds on the customer screen. */
export function managesCustomer(desk: Pick<Desk, 'agent'> & { store: Store }, visitorid: string): boolean {
  if (!desk.agent.may('k13')) return false
  const owner = desk.store.statement('SELECT owneroid FROM customers WHERE visitorid = ?').get(visitorid)
  return owner !== undefined && isOpenTo((owner as { owneroid: number }).owneroid, readerOf(desk))
}
