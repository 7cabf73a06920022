/*
 * Creates, renames, deletes and reorders the groups that hold prepared replies. Each operation
 * first settles whose group it is, checks that the agent may write for that owner, and then
 * changes the rows inside one `store.write`. `offerAnew` only registers work for after the commit,
 * so it may be called before the change and still sends the pages as they are afterwards.
 * `ownerOfGroup` and `addGroup` also serve the code that adds and imports replies.
 */
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { lastPlace, moveTo } from '@/cloud/ground/ordering'
import { offerAnew } from './readers'
import { ownerOf, requireOwner } from './records'

/** The owner of a group that the agent may change. */
export function ownerOfGroup(desk: Desk, id: number): number {
  const { store } = desk
  const group = store.first(store.query.selectFrom('reply_groups').select('op').where('id', '=', id))
  if (!group) throw new ServiceError('data_error')
  requireOwner(desk, group.op)
  return group.op
}

export function addGroup({ store }: Desk, op: number, name: string) {
  const { query } = store
  const others = store.all(query.selectFrom('reply_groups').select(['name', 'seq']).where('op', '=', op))
  // Names are unique within one owner only: the company and an agent may both have a group "a".
  // The comparison is exact, so callers pass a trimmed name.
  if (others.some((other) => other.name === name)) throw new ServiceError('data_error')
  const group = { name, op, seq: lastPlace(others) }
  return { id: store.run(query.insertInto('reply_groups').values(group)).id, ...group }
}

function deleteGroups(desk: Desk, ids: readonly number[]): void {
  const { store } = desk
  // The replies of a group are not deleted here; they depend on the cascade that the `replies`
  // table declares on `groupid`.
  for (const id of ids) store.run(store.query.deleteFrom('reply_groups').where('id', '=', id))
}

function cleanName(name: string): string {
  const clean = name.trim()
  if (!clean) throw new ServiceError('param_error')
  return clean
}

export const groupOperations = answers('hostQuickReply', {
  quickreplyAddGroups(desk, { owner, name }) {
    const op = ownerOf(desk, owner)
    requireOwner(desk, op)
    return desk.store.write(() => {
      offerAnew(desk, op)
      return addGroup(desk, op, cleanName(name))
    })
  },

  quickreplyUpdGroups(desk, { id, name }) {
    const { store } = desk
    return store.write(() => {
      offerAnew(desk, ownerOfGroup(desk, id))
      const update = store.query.updateTable('reply_groups').set({ name: cleanName(name) })
      store.run(update.where('id', '=', id))
      const columns = ['id', 'name', 'op', 'seq'] as const
      return store.first(store.query.selectFrom('reply_groups').select(columns).where('id', '=', id))!
    })
  },

  quickreplyDelGroups(desk, { id }) {
    desk.store.write(() => {
      // The owner has to be read before the delete, because `ownerOfGroup` throws `data_error`
      // once the row is gone.
      offerAnew(desk, ownerOfGroup(desk, id))
      deleteGroups(desk, [id])
    })
    return { id }
  },

  /** Only groups of the scope go, whatever others are named. */
  delAllQuickReply(desk, { op: scope, ids }) {
    // Any scope but 0 means the agent's own groups, so the number sent never selects another
    // agent.
    const op = scope === 0 ? 0 : desk.agent.id
    requireOwner(desk, op)
    const { store } = desk
    store.write(() => {
      const groups = store.all(store.query.selectFrom('reply_groups').select('id').where('op', '=', op))
      // Ids may arrive as text, hence `Number`. If the agent owns groups 3 and 4 and the page
      // names "3" and "9", only 3 is deleted and 9 is passed over without an error.
      const named = new Set(ids.map(Number))
      deleteGroups(
        desk,
        groups.map(({ id }) => id).filter((id) => named.has(id)),
      )
      offerAnew(desk, op)
    })
    return scope
  },

  swapSeq(desk, { id, seq }) {
    desk.store.write(() => {
      offerAnew(desk, ownerOfGroup(desk, Number(id)))
      moveTo(desk.store, 'reply_groups', Number(id), seq)
    })
    return { id, seq }
  },
})
