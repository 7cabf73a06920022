/*
 * Looks after the exports of agents, from the order to the download. An order drops the agent's
 * earlier export, stores a row in history_exports and queues two jobs: one writes the file, the
 * other removes it later. The file grows under a .part name and is renamed before its row is
 * marked ready, and the route serves nothing that isn't marked so. The row decides: once it is
 * gone, the export counts as given up, and a file finished late is deleted.
 */
import { randomBytes } from 'node:crypto'
import { createReadStream, mkdirSync } from 'node:fs'
import { rename, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import type { FastifyInstance } from 'fastify'
import type { ExportTask } from '@/contract/history'
import { operationKind } from '@/contract/logs'
import type { ProgramLanguage } from '@/contract/programLanguages'
import { whenFree } from '@/programs/whenFree'
import { deskOf } from '@/cloud/company/agents/signIn'
import { recordOperation } from '@/cloud/company/facts/operations'
import { job } from '@/cloud/ground/jobs'
import type { Desk, Office } from '../../office'
import type { HistoryRequest } from './search'

const EXPORT = 'k25'
/**
 * Seven days in milliseconds, 604,800,000, counted from the order and not from the last download.
 */
const KEPT = 7 * 86_400_000
/**
 * A failed export is set to `none` as well, the same status that exportState gives when there is
 * no row.
 */
const status = { none: 3, preparing: 1, ready: 2 } as const

interface Order extends HistoryRequest {
  tsid: string
  kind: '0' | '1'
  lng: ProgramLanguage
}

const folderOf = ({ folder }: Office) => join(folder, 'exports')
const pathOf = (office: Office, tsid: string) => join(folderOf(office), `${tsid}.zip`)

const TASK = 'SELECT tsid, status, createtime, total FROM history_exports WHERE agentid = ?'

/**
 * The agent's id is part of the query with or without a tsid, so another agent's tsid finds
 * nothing. exportState, dropExport and the route all rely on this.
 */
const taskOf = ({ store, agent }: Desk, tsid?: string): ExportTask | undefined =>
  store
    .statement(`${TASK} ${tsid === undefined ? '' : 'AND tsid = ?'}`)
    .get(...(tsid === undefined ? [agent.id] : [agent.id, tsid])) as ExportTask | undefined

/** How far an export of the agent is: the one named, or whichever there is. */
export const exportState = (desk: Desk, tsid?: string): ExportTask =>
  taskOf(desk, tsid) ?? { status: status.none, tsid: '', createtime: 0, total: 0 }

/** Begins an export, in place of the agent's one before. */
export function startExport(desk: Desk, wanted: Omit<Order, 'tsid'>): ExportTask {
  const { store, clock, jobs, agent } = desk
  const tsid = randomBytes(16).toString('hex')
  // Must come before the insert: without a tsid it drops whichever row the agent has, which later
  // could be the new one.
  dropExport(desk)
  const now = clock.now().getTime()
  // The row, both jobs and the record of the operation belong to one write. The `about` given to
  // the first job is the handle by which remove cancels it.
  store.write(() => {
    store
      .statement('INSERT INTO history_exports (tsid, agentid, status, createtime) VALUES (?, ?, ?, ?)')
      .run(tsid, agent.id, status.preparing, now)
    jobs.add(prepareExport, { tsid, ...wanted }, { about: tsid })
    jobs.add(removeExport, tsid, { at: now + KEPT })
    recordOperation(desk, agent.id, operationKind.exportHistory)
  })
  return { status: 0, tsid, createtime: now, total: 0 }
}

/** Gives an export up and removes its file. */
export function dropExport(desk: Desk, tsid?: string): void {
  const task = taskOf(desk, tsid)
  if (task) remove(desk, task.tsid)
}

export const prepareExport = job<Order>({
  name: 'history.export',
  atOnce: 2,
  tries: 3,
  // The status follows the rename, so a row marked ready has its file in place. Half-written data
  // never stands under the name that the route opens.
  async work(office, { tsid, ...wanted }) {
    const { reader, files, address } = office
    const unfinished = `${pathOf(office, tsid)}.part`
    mkdirSync(folderOf(office), { recursive: true })
    const from = { folder: files.folder, address: `${address}files/` }
    const total = await reader.runApart('exportHistory', { ...wanted, path: unfinished, files: from })
    await whenFree(() => rename(unfinished, pathOf(office, tsid)))
    // Given up in the meantime.
    if (!setStatus(office, tsid, status.ready, total)) await rm(pathOf(office, tsid), { force: true })
  },
  // The row stays, so that the agent asking for the state learns that nothing is coming.
  failed(office, { tsid }) {
    setStatus(office, tsid, status.none)
    void rm(`${pathOf(office, tsid)}.part`, { force: true })
  },
})

/**
 * False means that no row had this tsid any more. That is how the job finds out, after its long
 * work, that the export was dropped.
 */
const setStatus = ({ store }: Office, tsid: string, now: number, total = 0): boolean =>
  store.statement('UPDATE history_exports SET status = ?, total = ? WHERE tsid = ?').run(now, total, tsid)
    .changes > 0

/** Nobody has fetched it for long. */
export const removeExport = job<string>({ name: 'history.removeExport', change: remove })

/**
 * Shared by dropExport and the job that removes exports when their time is up. The file is deleted
 * only after the commit, so a write that is rolled back doesn't lose it; a file that isn't there
 * is no error.
 */
function remove(office: Office, tsid: string): void {
  office.store.statement('DELETE FROM history_exports WHERE tsid = ?').run(tsid)
  office.jobs.cancel(prepareExport, tsid)
  office.store.afterCommit(() => void rm(pathOf(office, tsid), { force: true }))
}

interface Address {
  Params: { account: string; sid: string; tsid: string }
}

/** The address holds a sign-in: it serves only that agent's own export, and stands in no log. */
export function exportRoute(http: FastifyInstance, office: Office): void {
  http.get<Address>('/api/Export/historyexport/:account/:sid/:tsid', async ({ params }, reply) => {
    const desk = deskOf(office, params.sid)
    // The right is asked for at each download, so an agent who has lost it can't fetch an export
    // made earlier.
    const task = desk?.agent.may(EXPORT) ? taskOf(desk, params.tsid) : undefined
    const path = task?.status === status.ready ? pathOf(office, task.tsid) : ''
    // Asking for the size first serves two ends: the length can be announced, and a file that has
    // vanished gives a 404 before any answer has begun.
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
