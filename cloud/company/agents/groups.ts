/*
 * Keeps the groups that agents belong to: pages read, add, rename and delete rows of agent_groups
 * through these operations. A change runs inside store.write in a fixed order: check, change the
 * row, record the operation, announce. The announcement reads the lists from the store again, so
 * it has to come after the change, or the pages would receive the old state.
 */
import type { AgentGroup } from '@/contract/agents'
import { operationKind } from '@/contract/logs'
import { ServiceError } from '@/contract/serviceError'
import { hasSpecialSymbol } from '@/contract/text/names'
import { answers } from '../../area'
import { recordOperation } from '../facts/operations'
import type { Desk, Office } from '../../office'

const MOST = 100

export const listGroups = ({ store }: Office): AgentGroup[] =>
  store.all(store.query.selectFrom('agent_groups').select(['id', 'name']).orderBy('id'))

/**
 * Callers pass Number(id): text that is no number becomes NaN, equals no id and ends in
 * param_error like an unknown group.
 */
function findGroup(office: Office, id: number): AgentGroup {
  const group = listGroups(office).find((one) => one.id === id)
  if (!group) throw new ServiceError('param_error')
  return group
}

/** The groups of today, and beside them those that were deleted. */
export const groupLists = (office: Office) => ({
  GroupList: listGroups(office),
  FormerGroupList: office.store.all(office.store.query.selectFrom('former_groups').selectAll().orderBy('id')),
})

/** The name without blanks around it, which no other group has. */
function freeName(office: Office, typed: string, id = 0): string {
  const name = typed.trim()
  // Compared exactly after trimming: " Sales " collides with "Sales" but not with "sales". A
  // rename passes the group's own id, so saving an unchanged name isn't refused.
  const isTaken = listGroups(office).some((group) => group.id !== id && group.name === name)
  if (!name || hasSpecialSymbol(name) || isTaken) throw new ServiceError('data_error')
  return name
}

/**
 * The column groupids holds a JSON array that json_each unfolds into rows: an agent with [2,5]
 * keeps both groups from being deleted. Deleted agents don't count.
 */
const HAS_AGENTS = `SELECT 1 FROM agents, json_each(agents.groupids) AS own
  WHERE agents.deleted = 0 AND own.value = ? LIMIT 1`

function announceGroups(desk: Desk): void {
  desk.changes.note(desk, 'groups')
  desk.hub.toEveryone('JSMain.updateJSConfig', groupLists(desk))
}

export const groupOperations = answers('hostOperators', {
  oprsGetGroups: (desk) => ({ groups: listGroups(desk) }),

  oprsAddGroup(desk, { name: typed }) {
    const { store, agent } = desk
    store.write(() => {
      // With 99 groups one more still fits; with 100 the next is refused.
      if (listGroups(desk).length >= MOST) throw new ServiceError('limit_error')
      const name = freeName(desk, typed)
      store.run(store.query.insertInto('agent_groups').values({ name }))
      recordOperation(desk, agent.id, operationKind.addGroup, { name })
      announceGroups(desk)
    })
  },

  oprsUpdateGroup(desk, { id, name: typed }) {
    const { store, agent } = desk
    store.write(() => {
      const group = findGroup(desk, Number(id))
      const name = freeName(desk, typed, group.id)
      store.run(store.query.updateTable('agent_groups').set({ name }).where('id', '=', group.id))
      recordOperation(desk, agent.id, operationKind.editGroup, { name })
      announceGroups(desk)
    })
  },

  oprsDelGroup(desk, { id }) {
    const { store, agent } = desk
    store.write(() => {
      const group = findGroup(desk, Number(id))
      if (store.statement(HAS_AGENTS).get(group.id)) throw new ServiceError('appid_group_hasdata')
      store.run(store.query.deleteFrom('agent_groups').where('id', '=', group.id))
      recordOperation(desk, agent.id, operationKind.deleteGroup, { name: group.name })
      announceGroups(desk)
    })
  },
})
