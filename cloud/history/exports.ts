/*
 * Turns an agent's search in past conversations into a zip file and serves it for download. A row
 * in `history_exports` holds the state and the request, and the file lies in the exports folder
 * under the row's `tsid`. `startExport` replaces the agent's earlier export and leaves `prepare`
 * to work in the background; callers learn the outcome by asking for the state. The route sends
 * the file once the row says it is ready. `resumeExports` goes through the stored rows, dropping
 * old ones and preparing unfinished ones again.
 */
import { randomBytes } from 'node:crypto'
import { createReadStream, mkdirSync } from 'node:fs'
import { rename, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import type { FastifyInstance } from 'fastify'
import type { ExportTask } from '@/contract/history'
import { operationKind } from '@/contract/logs'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { deskOf } from '../accounts/signIn'
import { recordOperation } from '../facts/operations'
import type { Desk, Office } from '../office'
import type { HistorySearch, Reader } from './conditions'
import type { HistoryExportTable } from './schema'

const EXPORT = 'k25'
/**
 * Seven days in milliseconds, counted from the start of an export and not from when its file was
 * ready.
 */
const KEPT = 7 * 86_400_000
/**
 * `none` stands both for an agent without an export and for one whose preparation failed; the
 * failed one keeps its row and `tsid`.
 */
const status = { none: 3, preparing: 1, ready: 2 } as const

/**
 * Stored as JSON and parsed again by `resumeExports`, so it must stay plain data. The rights in it
 * are those at the time of the request.
 */
interface Wanted {
  search: HistorySearch
  reader: Reader
  readsAll: boolean
  kind: '0' | '1'
  lng: ProgramLanguage
}

const folderOf = ({ folder }: Office) => join(folder, 'exports')
const pathOf = (office: Office, tsid: string) => join(folderOf(office), `${tsid}.zip`)

type Task = Pick<HistoryExportTable, 'tsid' | 'status'>

/**
 * Both forms ask for the agent's id, so the `tsid` of somebody else's export finds nothing.
 */
const taskOf = ({ store, agent }: Desk, tsid?: string): Task | undefined =>
  store
    .statement(
      `SELECT tsid, status FROM history_exports WHERE agentid = ? ${tsid === undefined ? '' : 'AND tsid = ?'}`,
    )
    .get(...(tsid === undefined ? [agent.id] : [agent.id, tsid])) as Task | undefined

/** How far an export of the agent is: the one named, or whichever there is. */
export const exportState = (desk: Desk, tsid?: string): ExportTask =>
  taskOf(desk, tsid) ?? { status: status.none, tsid: '' }

/** Begins an export, in place of the agent's one before. */
export function startExport(desk: Desk, wanted: Wanted): ExportTask {
  const { store, clock, agent } = desk
  const tsid = randomBytes(16).toString('hex')
  dropExport(desk)
  store.write(() => {
    store
      .statement('INSERT INTO history_exports VALUES (?, ?, ?, ?, ?)')
      .run(tsid, agent.id, status.preparing, clock.now().getTime(), JSON.stringify(wanted))
    recordOperation(desk, agent.id, operationKind.exportHistory)
  })
  // Not awaited, so the answer goes out while the file is being made. The row must be stored
  // before, because `prepare` marks it as ready.
  void prepare(desk, tsid, wanted)
  // The answer to a start carries 0, while the stored row already says 1, `preparing`.
  return { status: 0, tsid }
}

/** Gives an export up and removes its file. */
export function dropExport(desk: Desk, tsid?: string): void {
  const task = taskOf(desk, tsid)
  if (!task) return
  // A `prepare` still under way then finds no row to mark and removes the file it has just
  // finished.
  desk.store.statement('DELETE FROM history_exports WHERE tsid = ?').run(task.tsid)
  void rm(pathOf(desk, task.tsid), { force: true })
}

async function prepare(office: Office, tsid: string, wanted: Wanted): Promise<void> {
  const { store, reader, files, address, log } = office
  // Written under a name of its own and renamed when complete, so the final path does not hold
  // half a file.
  const unfinished = `${pathOf(office, tsid)}.part`
  // False when the row is gone, which is how `prepare` notices that the export was given up.
  const setStatus = (now: number) =>
    store.statement('UPDATE history_exports SET status = ? WHERE tsid = ?').run(now, tsid).changes > 0
  try {
    mkdirSync(folderOf(office), { recursive: true })
    const from = { folder: files.folder, address: `${address}files/` }
    await reader.runApart('exportHistory', { ...wanted, path: unfinished, files: from })
    await rename(unfinished, pathOf(office, tsid))
    // Given up in the meantime.
    if (!setStatus(status.ready)) await rm(pathOf(office, tsid), { force: true })
  } catch (error) {
    log.error('history export', error)
    setStatus(status.none)
    await rm(unfinished, { force: true })
  }
}

/** Goes on with what a stop interrupted, and removes what nobody has fetched for long. */
export function resumeExports(office: Office): void {
  const { store, clock } = office
  const tasks = store.statement('SELECT * FROM history_exports').all() as HistoryExportTable[]
  // Age comes before state: after seven days even an export still in preparation is dropped. A
  // younger one is prepared again under its old `tsid`, so whoever asks for that still gets its
  // state.
  for (const { tsid, createtime, status: state, wanted } of tasks) {
    if (createtime < clock.now().getTime() - KEPT) {
      store.statement('DELETE FROM history_exports WHERE tsid = ?').run(tsid)
      void rm(pathOf(office, tsid), { force: true })
    } else if (state === status.preparing) void prepare(office, tsid, JSON.parse(wanted) as Wanted)
  }
}

interface Address {
  Params: { account: string; sid: string; tsid: string }
}

/** The address holds a sign-in: it serves only that agent's own export, and stands in no log. */
export function exportRoute(http: FastifyInstance, office: Office): void {
  http.get<Address>('/api/Export/historyexport/:account/:sid/:tsid', async ({ params }, reply) => {
    const desk = deskOf(office, params.sid)
    // No desk, no right, a foreign or unfinished export and a missing file all end in the same
    // 404.
    const task = desk?.agent.may(EXPORT) ? taskOf(desk, params.tsid) : undefined
    const path = task?.status === status.ready ? pathOf(office, task.tsid) : ''
    const file = path && (await stat(path).catch(() => undefined))
    if (!file) return reply.code(404).send()
    return reply
      .type('application/zip')
      .header('Content-Length', file.size)
      .header('Content-Disposition', 'attachment; filename="history.zip"')
      .header('Cache-Control', 'no-store')
      .send(createReadStream(path))
  })
}
