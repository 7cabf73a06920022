import { ownerOf } from '@/cloud/conversations/chat/visitors/acquainted'
import { agentOf, SERVICE } from '@/cloud/conversations/chat/acts/by'
import type { EventTypes } from '../../events'
import { longJob } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { canOwn } from './access'
import { setOwner } from './records'

/**
 * Where the company wants that, the customer goes with the conversation to whoever may open customers. AI employees give away none
 * who is somebody's, nor does whoever switches one off.
 */
export function followTransfer(office: Office, { visitorid, by, from, to }: EventTypes['transferred']): void {
  const { store } = office
  if (to.type === 1 || !readSetting(store, 'tchangeowner') || !canOwn(store, to.id)) return
  const isRobots = by.type === 1 || (from.type === 1 && !agentOf(by))
  if (!isRobots || !ownerOf(store, visitorid)) setOwner(office, visitorid, by, to.id)
}

const OWNED = 'SELECT visitorid FROM customers WHERE owneroid = ? LIMIT 1'

/** Puts the customers of somebody who can't open them any more into the public pool. */
export const releasing = longJob<number>({
  name: 'customers.release',
  *work(office, agentid) {
    const { store } = office
    // A right that was taken by mistake may be back already.
    while (!canOwn(store, agentid)) {
      const visitorid = store.statement(OWNED).pluck().get(agentid) as string | undefined
      if (!visitorid) return
      setOwner(office, visitorid, SERVICE, 0)
      yield
    }
  },
})

const OWNERS = 'SELECT owneroid FROM customer_counts WHERE owneroid > 0 AND count > 0'

/** The same for those who left, or lost the right, while their customers still stayed with them. */
export function releaseLeftBehind({ store, jobs }: Office): void {
  const owners = store.statement(OWNERS).pluck().all() as number[]
  for (const agentid of owners) if (!canOwn(store, agentid)) jobs.add(releasing, agentid)
}

/** Agents who have left the company, or whose rights have changed. */
export function releaseCustomers({ store, jobs }: Office, { agentid }: EventTypes['agentLeft']): void {
  if (!canOwn(store, agentid)) jobs.add(releasing, agentid)
}
