/*
 * Reads and writes the `materials` table one library at a time, a library being the rows that
 * share channel, appid and type. Paging, adding, changing and deleting first check that the
 * account is bound; changing and deleting also go through `materialsWith`, which refuses rows of
 * another library. Putting a row into a group checks nothing here, nor does storing a `groupid`
 * with other fields, so callers settle beforehand that the group fits. Telling other agents is
 * also left to callers.
 */
import { sql } from 'kysely'
import { ServiceError } from '@/contract/serviceError'
import { accountOf } from '../accounts/accounts'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import type { MaterialRow } from './schema'

/** The materials of one type that an account has. */
export interface Library {
  channel: number
  appid: string
  type: number
}

/**
 * Adding stores an empty string for an optional field that is left out, whereas changing keeps
 * what the row already has.
 */
export type MaterialFields = Pick<MaterialRow, 'title' | 'groupid'> &
  Partial<Pick<MaterialRow, 'mediaid' | 'url' | 'thumburl' | 'content'>>

/** An account that isn't bound has no materials until it returns. */
export function requireAccount(store: Store, { channel, appid }: Pick<Library, 'channel' | 'appid'>): void {
  if (!accountOf(store, channel, appid)) throw new ServiceError('appid_error')
}

/** Lists and pickers that others have open follow; without an account, those of all. */
export function tellOthers(desk: Desk, appid = ''): void {
  const { hub, agent, changes } = desk
  changes.note(desk, `materials ${appid}`)
  hub.toAgents((id) => id !== agent.id, 'JSChannels.materialsChanged', appid)
}

const ofLibrary = ({ query }: Store, { channel, appid, type }: Library) =>
  query
    .selectFrom('materials')
    .where('channel', '=', channel)
    .where('appid', '=', appid)
    .where('type', '=', type)

/** A page of a library, the newest first. Without `groupid` it is of all groups. */
export function findMaterials(
  store: Store,
  library: Library,
  { title, groupid, page, size }: { title: string; groupid?: number; page: number; size: number },
): { count: number; rows: MaterialRow[] } {
  requireAccount(store, library)
  let found = ofLibrary(store, library)
  if (groupid !== undefined) found = found.where('groupid', '=', groupid)
  // `instr` takes the title literally, where LIKE would read % and _ as wildcards: "0%" finds
  // "100% oak" but not "Oak 1000".
  if (title) found = found.where(sql<boolean>`instr(lower(title), lower(${title})) > 0`)
  // Counted before limit and offset are applied, so it is the number of matches on all pages.
  const { count } = store.first(found.select(({ fn }) => fn.countAll<number>().as('count')))!
  // Pages count from 1: page 2 with size 20 skips 20 rows.
  const shown = found
    .selectAll()
    .orderBy('id', 'desc')
    .limit(size)
    .offset((page - 1) * size)
  return { count, rows: store.all(shown) }
}

export function addMaterial(
  { store, clock }: Office,
  agentid: number,
  library: Library,
  fields: MaterialFields,
): void {
  requireAccount(store, library)
  const now = clock.now().getTime()
  const nothing = { mediaid: '', url: '', thumburl: '', content: '' }
  // Later spreads win, so the blanks fill just what `fields` leaves out; the columns are NOT NULL.
  const row = { ...nothing, ...library, ...fields, createtime: now, updatetime: now, updateby: agentid }
  store.run(store.query.insertInto('materials').values(row))
}

export function changeMaterial(
  { store, clock, agent }: Desk,
  library: Library,
  id: number,
  fields: MaterialFields,
): void {
  const [row] = materialsWith(store, library, [id])
  // Here an id that is gone is an error, while deleting passes over it.
  if (!row) throw new ServiceError('data_error')
  const updated = { ...fields, updatetime: clock.now().getTime(), updateby: agent.id }
  store.run(store.query.updateTable('materials').set(updated).where('id', '=', id))
}

/** Those with the ids; one of another library refuses all, one that is gone already is left out. */
export function materialsWith(store: Store, library: Library, ids: readonly number[]): MaterialRow[] {
  requireAccount(store, library)
  const rows = store.all(store.query.selectFrom('materials').selectAll().where('id', 'in', ids))
  const isForeign = ({ channel, appid, type }: MaterialRow) =>
    channel !== library.channel || appid !== library.appid || type !== library.type
  // Thrown before callers touch a row, so a mixed list of ids changes nothing.
  if (rows.some(isForeign)) throw new ServiceError('data_error')
  return rows
}

/**
 * Returns the rows as they were before, because callers may still need their `mediaid`.
 */
export function deleteMaterials(store: Store, library: Library, ids: readonly number[]): MaterialRow[] {
  const rows = materialsWith(store, library, ids)
  for (const { id } of rows) store.statement('DELETE FROM materials WHERE id = ?').run(id)
  return rows
}

/**
 * Leaves `updatetime` and `updateby` as they are.
 */
export const putIntoGroup = (store: Store, id: number, groupid: number): void =>
  void store.statement('UPDATE materials SET groupid = ? WHERE id = ?').run(groupid, id)
