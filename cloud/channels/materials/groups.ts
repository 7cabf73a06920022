import type { MaterialGroup } from '@/contract/materials'
import { ServiceError } from '@/contract/serviceError'
import type { Store } from '@/cloud/ground/store/store'

interface Owner {
  /** Empty for groups that the company's accounts share. */
  appid: string
  kind: number
}

/** In the order in which they were made. */
export const groupsOf = (store: Store, { appid, kind }: Owner): MaterialGroup[] =>
  store
    .statement('SELECT id, name FROM material_groups WHERE appid = ? AND kind = ? ORDER BY id')
    .all(appid, kind) as MaterialGroup[]

export const addGroup = (store: Store, { appid, kind, name }: Owner & { name: string }): void =>
  void store
    .statement('INSERT INTO material_groups (appid, kind, name) VALUES (?, ?, ?)')
    .run(appid, kind, name)

/** Whose group it is, as long as pages reach its kind by those numbers. */
export function ownerOf(store: Store, id: number, kinds: readonly number[]): Owner {
  const owner = store.statement('SELECT appid, kind FROM material_groups WHERE id = ?').get(id)
  if (!owner || !kinds.includes((owner as Owner).kind)) throw new ServiceError('data_error')
  return owner as Owner
}

export const isGroupOf = (store: Store, id: number, { appid, kind }: Owner): boolean =>
  store
    .statement('SELECT 1 FROM material_groups WHERE id = ? AND appid = ? AND kind = ?')
    .get(id, appid, kind) !== undefined

export const renameGroup = (store: Store, id: number, name: string): void =>
  void store.statement('UPDATE material_groups SET name = ? WHERE id = ?').run(name, id)

/** What was in it belongs to no group any more. */
export function deleteGroup(store: Store, id: number): void {
  store.statement('UPDATE materials SET groupid = 0 WHERE groupid = ?').run(id)
  store.statement('DELETE FROM material_groups WHERE id = ?').run(id)
}
