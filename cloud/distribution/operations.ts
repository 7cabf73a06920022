/*
 * Serves the page on which a company arranges how conversations are distributed. One call loads
 * bound accounts, agents, groups and the wanted settings together; the other moves an agent to a
 * new place in the order and announces the change.
 */
import { ServiceError } from '@/contract/serviceError'
import { listGroups } from '../accounts/groups'
import { absolute } from '../accounts/records'
import { answers } from '../area'
import { boundAccounts } from '../channels/accounts'
import type { Desk } from '../office'
import { forArranging, moveTo } from '../ordering'
import { tellChanged } from '../settings/changedLists'
import { settingRecords } from '../settings/forPages'

/**
 * Deleted agents are left out. `seq` and `moved` are read along with what the page shows, because
 * the rows go through `forArranging` before avatars are made absolute.
 */
function agentsToArrange({ store, address }: Desk) {
  const columns = ['id', 'operatorname', 'avatar', 'groupid', 'seq', 'moved'] as const
  const rows = store.all(store.query.selectFrom('agents').select(columns).where('deleted', '=', 0))
  return forArranging(store, 'agents', rows).map((agent) => ({
    ...agent,
    avatar: absolute(address, agent.avatar),
  }))
}

export const distributionOperations = answers('hostDistribution', {
  distributionInit: (desk, wanted) => ({
    thirds: boundAccounts(desk.store),
    operators: agentsToArrange(desk),
    groups: listGroups(desk),
    params: settingRecords(desk, wanted),
  }),
  distributionUpdateOperatorSeq(desk, { id, seq }) {
    const { store } = desk
    // A deleted agent counts as unknown here, and is refused before any place in the order
    // changes.
    const agent = store.query.selectFrom('agents').select('id').where('id', '=', id).where('deleted', '=', 0)
    if (!store.first(agent)) throw new ServiceError('operatorid_invalid')
    moveTo(store, 'agents', id, seq)
    // Told after the move, so whoever reloads on this notice finds the new order.
    tellChanged(desk, 'agentOrder')
  },
})
