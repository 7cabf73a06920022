/*
 * Builds the request handlers that official accounts and mini programs share, for one channel and
 * its map from material types to group kinds. Handlers that get an appid build the library from
 * it; those that get only ids read the account from the stored row and check it there. Groups are
 * matched by account and kind before a material enters one. Changes are announced to other agents
 * under the account they concern.
 */
import type { MaterialGroup } from '@/contract/materials'
import { ServiceError } from '@/contract/serviceError'
import type { Desk } from '../../office'
import { addGroup, deleteGroup, groupsOf, isGroupOf, ownerOf, renameGroup } from './groups'
import {
  addMaterial,
  changeMaterial,
  deleteMaterials,
  findMaterials,
  putIntoGroup,
  requireAccount,
  tellOthers,
  type MaterialFields,
} from './library'
import type { MaterialRow } from './schema'

/** Pages ask for all groups with it. */
const ALL = -1

/**
 * `groupid` is -1 for all groups and 0 for materials in none; `page` counts from 1.
 */
interface Query {
  appid: string
  title: string
  groupid: number
  mediatype: number
  page: number
  size: number
}

interface Owned {
  appid: string
  media_type: number
}

/**
 * What the libraries of official accounts and mini programs have in common; each type has groups of its own, named by
 * the number in `groupKinds`.
 */
export function wechatLibraries(channel: number, groupKinds: Readonly<Record<number, number>>) {
  // Group requests name only an id, so this list keeps them to the groups of this channel: with
  // kinds 300 to 302, a group of kind 200 is refused.
  const kinds = Object.values(groupKinds)

  const libraryOf = ({ appid, media_type }: Owned) => ({ channel, appid, type: media_type })
  // Both account and kind must match. Ids start at 1, so 0 never fits, and `sorted` turns it into
  // 0 again.
  const fits = ({ store }: Desk, { appid, media_type }: Owned, groupid: number) =>
    isGroupOf(store, groupid, { appid, kind: groupKinds[media_type]! })

  /** A group that was deleted while the form was open is none. */
  const sorted = (desk: Desk, owned: Owned, fields: MaterialFields): MaterialFields => ({
    ...fields,
    groupid: fits(desk, owned, fields.groupid) ? fields.groupid : 0,
  })

  /** Changes the group of an account that is still bound. */
  const changeGroup = (desk: Desk, id: number, change: () => void) =>
    desk.store.write(() => {
      // The owner is read before the change, because after a deletion the row could no longer tell
      // whom to check or announce.
      const { appid } = ownerOf(desk.store, id, kinds)
      requireAccount(desk.store, { channel, appid })
      change()
      tellOthers(desk, appid)
    })

  return {
    groups({ store }: Desk, owner: { appid: string; kind: number }): { groups: MaterialGroup[] } {
      requireAccount(store, { channel, appid: owner.appid })
      return { groups: groupsOf(store, owner) }
    },

    addGroup(desk: Desk, group: { appid: string; kind: number; name: string }): void {
      requireAccount(desk.store, { channel, appid: group.appid })
      addGroup(desk.store, group)
      tellOthers(desk, group.appid)
    },

    renameGroup: (desk: Desk, { id, name }: { id: number; name: string }): void =>
      changeGroup(desk, id, () => renameGroup(desk.store, id, name)),

    deleteGroup: (desk: Desk, { id }: { id: number }): void =>
      changeGroup(desk, id, () => deleteGroup(desk.store, id)),

    find<Row>({ store }: Desk, query: Query, toRow: (row: MaterialRow) => Row) {
      // `search` keeps title, page and size, which go on unchanged.
      const { appid, mediatype, groupid, ...search } = query
      const library = { channel, appid, type: mediatype }
      const { count, rows } = findMaterials(store, library, {
        ...search,
        groupid: groupid === ALL ? undefined : groupid,
      })
      return { Item1: count, Item2: rows.map(toRow) }
    },

    add(desk: Desk, owned: Owned, fields: MaterialFields): void {
      addMaterial(desk, desk.agent.id, libraryOf(owned), sorted(desk, owned, fields))
      tellOthers(desk, owned.appid)
    },

    change(desk: Desk, owned: Owned, id: number, fields: MaterialFields): void {
      // The group is judged by the type that the page sent; `changeMaterial` then refuses if the
      // stored row has another type or account.
      changeMaterial(desk, libraryOf(owned), id, sorted(desk, owned, fields))
      tellOthers(desk, owned.appid)
    },

    remove: (desk: Desk, owned: Owned & { ids: { id: number }[] }): MaterialRow[] =>
      desk.store.write(() => {
        tellOthers(desk, owned.appid)
        // Pages send objects here, of which the id alone counts.
        const ids = owned.ids.map(({ id }) => id)
        return deleteMaterials(desk.store, libraryOf(owned), ids)
      }),

    // Each entry has a group of its own, and the entries may belong to different accounts or
    // types, so these are read from the row.
    move: (desk: Desk, { ids }: { ids: { id: number; groupid: number }[] }): void =>
      desk.store.write(() => {
        const { store } = desk
        for (const { id, groupid } of ids) {
          const row = store.first(store.query.selectFrom('materials').selectAll().where('id', '=', id))
          // Deleted meanwhile.
          if (!row) continue
          const owned = { appid: row.appid, media_type: row.type }
          // The row has its own channel and appid, so materials of an unbound account can't be
          // moved.
          requireAccount(store, row)
          // Ids run through one table for all channels, so a row of another channel can turn up
          // here. Group 0 skips the check of the group, as it takes the material out.
          if (row.channel !== channel || (groupid && !fits(desk, owned, groupid)))
            throw new ServiceError('data_error')
          putIntoGroup(store, id, groupid)
          tellOthers(desk, row.appid)
        }
      }),
  }
}
