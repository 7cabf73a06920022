/*
 * Reads, edits and reorders session tags and the groups they belong to. The get operation answers
 * with readTags as it is, while sharedSessionTags renames the same two lists for the configuration
 * pushed to windows. A set request goes through change first, then is noted and pushed, all within
 * one store.write call, so the pushed lists are read after the change. A save or delete whose row
 * is gone throws data_error before anything is told.
 */
import { ServiceError } from '@/contract/serviceError'
import type { SessionTagChange } from '@/contract/hosts/hostDialogueLables'
import type { SessionTags } from '@/contract/sessionTags'
import { answers } from '../../area'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

type Table = 'session_tag_groups' | 'session_tags'

export function readTags({ store }: Pick<Office, 'store'>): SessionTags {
  const { query } = store
  return {
    group: store.all(query.selectFrom('session_tag_groups').selectAll().orderBy('seq').orderBy('id')),
    tags: store.all(query.selectFrom('session_tags').selectAll().orderBy('seq').orderBy('id')),
  }
}

/** The same for the shared configuration of every window. */
export function sharedSessionTags(office: Pick<Office, 'store'>) {
  const { group, tags } = readTags(office)
  return { SessionTagGroupList: group, SessionTagList: tags }
}

/**
 * A save with an id updates that row and ignores seq and pid in param; without an id, or with 0,
 * it inserts a row, with seq 1 unless one is given.
 */
function change(store: Store, { method, param }: SessionTagChange): void {
  const { query } = store
  switch (method) {
    case 'group/save': {
      const { id, name, seq = 1 } = param
      if (!id) return void store.run(query.insertInto('session_tag_groups').values({ name, seq }))
      return demandFound(
        store.run(query.updateTable('session_tag_groups').set({ name }).where('id', '=', id)),
      )
    }
    case 'tags/save': {
      const { id, pid, name, op, seq = 1 } = param
      if (id)
        return demandFound(
          store.run(query.updateTable('session_tags').set({ name, op }).where('id', '=', id)),
        )
      if (!readTags({ store }).group.some((group) => group.id === pid)) throw new ServiceError('data_error')
      return void store.run(query.insertInto('session_tags').values({ pid, name, op, seq }))
    }
    case 'group/delete':
      return demandFound(store.run(query.deleteFrom('session_tag_groups').where('id', '=', param.id)))
    case 'tags/delete':
      return demandFound(store.run(query.deleteFrom('session_tags').where('id', '=', param.id)))
    case 'seq': {
      const { group, tags } = readTags({ store })
      arrange(store, 'session_tag_groups', group, param.gids)
      // One comma list per group, parted by "|": "4,3|9" arranges the group of tag 4, then that of
      // tag 9.
      for (const ids of param.ids.split('|')) {
        // parseInt stops at the comma, so "4,3" gives 4. If no tag has that id, first is
        // undefined, inGroup is empty and nothing is renumbered.
        const first = tags.find(({ id }) => id === parseInt(ids))
        const inGroup = tags.filter(({ pid }) => pid === first?.pid)
        arrange(store, 'session_tags', inGroup, ids)
      }
    }
  }
}

/** What another agent has changed meanwhile may be gone. */
function demandFound({ changes }: { changes: number }): void {
  if (!changes) throw new ServiceError('data_error')
}

/** Numbers the rows of a list in the order of the ids. Those that aren't named keep their place behind the others. */
function arrange(store: Store, table: Table, rows: readonly { id: number }[], ids: string): void {
  const named = new Map(ids.split(',').map((id, place) => [Number(id), place]))
  const placeOf = ({ id }: { id: number }) => named.get(id) ?? named.size
  const update = store.statement(`UPDATE ${table} SET seq = ? WHERE id = ?`)
  // With rows 5, 6, 7 and ids "7,5", row 7 gets seq 1, row 5 gets 2 and row 6 gets 3. The sort is
  // stable, so unnamed rows keep their former order among themselves.
  rows.toSorted((a, b) => placeOf(a) - placeOf(b)).forEach(({ id }, place) => update.run(place + 1, id))
}

export const sessionTagOperations = answers('hostDialogueLables', {
  sesstionTagsGetApi: readTags,
  sesstionTagsSetApi(desk, wanted) {
    const { store, hub, changes, events } = desk
    store.write(() => {
      change(store, wanted)
      if (wanted.method.endsWith('/delete')) events.tell('tagsDeleted', {})
      changes.note(desk, 'sessionTags')
      hub.toEveryone('JSMain.updateJSConfig', sharedSessionTags(desk))
    })
  },
})
