/*
 * Keeps each agent's present status in `agents` and its history as stretches in `agent_states`,
 * and answers from the former whether anybody is there for visitors. A change closes the open
 * stretch and starts the next within one write, so an agent has at most one open.
 */
import { sql } from 'kysely'
import { operatorStatus } from '@/contract/enums'
import type { Office } from '../../office'
import { noteReturn } from './outage'

/** Sets an agent's status from `time` on, keeps the stretch for the reports and tells the agent's window. */
export function setStatus(
  office: Office,
  agentid: number,
  status: number,
  reason: number,
  time = office.clock.now(),
): void {
  const { store, hub, events } = office
  const { query } = store
  // A reason counts only for leave; otherwise it is dropped, so it can't start a new stretch.
  const leavestatus = status === operatorStatus.leave ? reason : 0
  store.write(() => {
    const now = time.getTime()
    const before = store.first(
      query.selectFrom('agents').select(['status', 'leavestatus']).where('id', '=', agentid),
    )
    if (!before) return
    if (before.status === operatorStatus.offline && status !== operatorStatus.offline) noteReturn(office)
    // Setting the same status again leaves the stretch running, though the window is still told.
    if (before.status !== status || before.leavestatus !== leavestatus) {
      store.run(query.updateTable('agents').set({ status, leavestatus }).where('id', '=', agentid))
      // A `time` before the stretch began gives it no length rather than a negative one: since
      // 5000 and now 4000 end it at 5000.
      store.run(
        query
          .updateTable('agent_states')
          .set({ until: sql<number>`max(since, ${now})` })
          .where('agentid', '=', agentid)
          .where('until', 'is', null),
      )
      if (status !== operatorStatus.offline) {
        store.run(
          query.insertInto('agent_states').values({ agentid, status, leavestatus, since: now, until: null }),
        )
      }
    }
    // A mere change of the leave reason starts a new stretch but isn't told here.
    if (before.status !== status) events.tell('statusChanged', { agentid, before: before.status, status })
    hub.toAgent(agentid, 'JSMain.setLoginStatus', { status, leavestatus })
  })
}

const IN_STATUS = 'SELECT 1 FROM agents WHERE status = ? AND deleted = 0 LIMIT 1'

const isAnyone = ({ store }: Office, status: number) => store.statement(IN_STATUS).get(status) !== undefined

export const anyoneOnline = (office: Office): boolean => isAnyone(office, operatorStatus.online)

/** Whether somebody will come for those who wait: busy agents do once they are done. */
export const anyoneToCome = (office: Office): boolean =>
  anyoneOnline(office) || isAnyone(office, operatorStatus.busy)
