import type { EventTypes } from '../events'
import { SERVICE } from '../chat/acts/by'
import { job } from '../jobs/job'
import type { Office } from '../office'
import { setOwner } from './records'

const AT_ONCE = 200

/** Puts the customers of somebody who left into the public pool, some at a time: there can be a hundred thousand. */
export const releasing = job<number>({
  name: 'customers.release',
  change(office, agentid) {
    const { store, jobs } = office
    const owned = store
      .statement('SELECT visitorid FROM customers WHERE owneroid = ? LIMIT ?')
      .all(agentid, AT_ONCE) as { visitorid: string }[]
    for (const { visitorid } of owned) setOwner(office, visitorid, SERVICE, 0)
    if (owned.length === AT_ONCE) jobs.add(releasing, agentid)
  },
})

const LEFT_BEHIND = `SELECT owneroid FROM customer_counts JOIN agents ON agents.id = owneroid
  WHERE agents.deleted = 1 AND count > 0`

/** The same for those who left while their customers still stayed with them. */
export function releaseLeftBehind(office: Office): void {
  const owners = office.store.statement(LEFT_BEHIND).pluck().all() as number[]
  for (const agentid of owners) office.jobs.add(releasing, agentid)
}

export const releaseCustomers = (office: Office, { agentid }: EventTypes['agentLeft']): void =>
  office.jobs.add(releasing, agentid)
