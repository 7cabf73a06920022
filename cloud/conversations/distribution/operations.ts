/*
 * Serves the page where agents are put in order: one operation loads what the page shows, the
 * other moves a single agent. Both work on the agents that aren't deleted, so an agent missing
 * from the loaded list can't be moved either.
 */
import { ServiceError } from '@/contract/serviceError'
import { listGroups } from '@/cloud/company/agents/groups'
import { absolute } from '@/cloud/company/agents/records'
import { answers } from '../../area'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import type { Desk } from '../../office'
import { forArranging, moveTo } from '@/cloud/ground/ordering'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { settingRecords } from '@/cloud/ground/settings/forPages'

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
  // The lookup comes first: an unknown or deleted id throws before any place changes and before
  // `tellChanged` announces a new order.
  distributionUpdateOperatorSeq(desk, { id, seq }) {
    const { store } = desk
    const agent = store.query.selectFrom('agents').select('id').where('id', '=', id).where('deleted', '=', 0)
    if (!store.first(agent)) throw new ServiceError('operatorid_invalid')
    moveTo(store, 'agents', id, seq)
    tellChanged(desk, 'agentOrder')
  },
})
