import { accessway } from '@/contract/enums'
import type { MassSend, MassSendQuery, MemberQuery } from '@/contract/massSendRequests'
import {
  massState,
  memberState,
  type MassSendContent,
  type MassSendMember,
  type MassSendTask,
} from '@/contract/massSends'
import { ServiceError } from '@/contract/serviceError'
import { beginOfDay } from '@/cloud/ground/clock'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { digitsOf } from '../whatsApp/accounts'
import { tellWindows } from '../whatsApp/changes'
import { letterFor } from './delivery'
import type { MassSendRow } from './schema'
import { massSending } from './sending'

const { waiting, sending, cancelled } = massState

const membersIn = (state: number) =>
  `(SELECT count(*) FROM mass_members m WHERE m.massid = s.id AND m.state = ${state})`
const COLUMNS = `s.*, 1 AS sendertype, 9 AS contenttype,
  (SELECT count(*) FROM mass_members m WHERE m.massid = s.id) AS allnumber,
  ${membersIn(memberState.sent)} AS successnumber, ${membersIn(memberState.failed)} AS failurenumber,
  (SELECT json_group_array(openid ORDER BY id) FROM mass_members m WHERE m.massid = s.id) AS sendercontent`

/** A page of the tasks, the newest first. Their figures are those of their members. */
export function listTasks(
  store: Store,
  { page, size, state, creator, create_start, create_end, name, tempid, appid }: MassSendQuery,
): { count: number; list: MassSendTask[] } {
  const found = `FROM mass_sends s WHERE createtime >= @from AND createtime < @until
    ${state < 0 ? '' : 'AND state = @state'} ${creator === undefined ? '' : 'AND creator = @creator'}
    ${tempid === undefined ? '' : "AND content ->> 'tempid' = @tempid"}
    ${appid === undefined ? '' : 'AND appid = @appid'} AND instr(lower(title), lower(@name)) > 0`
  const wanted = {
    state,
    creator,
    name,
    tempid: String(tempid),
    appid,
    from: create_start === undefined ? 0 : beginOfDay(create_start),
    until: create_end === undefined ? Number.MAX_SAFE_INTEGER : beginOfDay(create_end, 1),
  }
  const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(wanted) as { count: number }
  const list = store
    .statement(`SELECT ${COLUMNS} ${found} ORDER BY createtime DESC, id DESC LIMIT @size OFFSET @skipped`)
    .all({ ...wanted, size, skipped: (page - 1) * size }) as MassSendTask[]
  return { count, list }
}

/** The states of members by the places in the list of choices, which has one that members never are in. */
const memberStates = [memberState.waiting, undefined, memberState.sent, memberState.failed]

/** A page of a task's recipients, in the order in which they were chosen. */
export function listMembers(
  store: Store,
  { page, size, massid, state, name }: MemberQuery,
): { count: number; members: MassSendMember[] } {
  const found = `FROM mass_members WHERE massid = @massid ${state < 0 ? '' : 'AND state = @state'}
    AND instr(openid, @digits) > 0`
  const wanted = { massid, state: memberStates[state] ?? null, digits: digitsOf(name) }
  const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(wanted) as { count: number }
  const members = store
    .statement(
      `SELECT id, openid, state, sendtime, arrivetime, reason ${found} ORDER BY id LIMIT @size OFFSET @skipped`,
    )
    .all({ ...wanted, size, skipped: (page - 1) * size }) as MassSendMember[]
  return { count, members }
}

/** What is stored of a task beside its members, its state and its creation. */
function fieldsOf(store: Store, task: MassSend) {
  const letter = letterFor(store, task.appid, task.content)
  if (typeof letter === 'string') throw new ServiceError('param_error', { description: letter })
  const { tempid, param, filename, quickreply } = task.content
  const content: MassSendContent = {
    tempid: String(tempid),
    ...(Object.keys(param).length && { param }),
    ...(filename && { filename }),
    ...(quickreply.length && { payload: quickreply.map((reply) => reply.content), quickreply }),
  }
  const { appid, appname, openappid } = letter.sender
  const { title, platform } = task
  return { title, appid, appname, openappid, platform, content: JSON.stringify(content) }
}

function addMembers(store: Store, massid: number, numbers: readonly string[]): void {
  const add = store.statement('INSERT INTO mass_members (massid, openid) VALUES (?, ?)')
  for (const number of numbers) add.run(massid, number)
}

/** The job that a task waits for is ordered with it: a time that has passed is due now. */
function schedule(office: Office, id: number, at: number): void {
  office.jobs.add(massSending, { id }, { at, about: String(id) })
  tellWindows(office, 'massSends')
}

/** Gives the id of the new task. */
export function addTask(office: Office, creator: number, task: MassSend): number {
  const { store, clock } = office
  return store.write(() => {
    const createtime = clock.now().getTime()
    const sendtime = task.sendtime ?? createtime
    const row = { ...fieldsOf(store, task), state: waiting, createtime, sendtime, creator }
    const { id } = store.run(store.query.insertInto('mass_sends').values(row))
    addMembers(store, id, task.sendercontent)
    schedule(office, id, sendtime)
    return id
  })
}

function rowOf(store: Store, id: number): MassSendRow {
  const row = store.statement('SELECT * FROM mass_sends WHERE id = ?').get(id)
  if (!row) throw new ServiceError('param_error')
  return row as MassSendRow
}

export function changeTask(office: Office, { id, ...task }: MassSend & { id: number }): void {
  const { store, jobs } = office
  store.write(() => {
    const { state, createtime } = rowOf(store, id)
    if (state !== waiting) throw new ServiceError('limit_error')
    const sendtime = task.sendtime ?? createtime
    const changes = { ...fieldsOf(store, task), sendtime }
    store.run(store.query.updateTable('mass_sends').set(changes).where('id', '=', id))
    store.statement('DELETE FROM mass_members WHERE massid = ?').run(id)
    addMembers(store, id, task.sendercontent)
    jobs.cancel(massSending, String(id))
    schedule(office, id, sendtime)
  })
}

function end(office: Office, id: number): void {
  office.store.statement('UPDATE mass_sends SET state = ? WHERE id = ?').run(cancelled, id)
  office.jobs.cancel(massSending, String(id))
  tellWindows(office, 'massSends')
}

/** Whoever hasn't got the message yet won't get it any more. */
export function cancelTask(office: Office, id: number): void {
  const { store } = office
  store.write(() => {
    if (rowOf(store, id).state !== sending) throw new ServiceError('limit_error')
    end(office, id)
  })
}

/** Nothing goes out from a number that the company gave up. */
export function cancelTasksFrom(office: Office, { kind, appid }: EventTypes['accountUnbound']): void {
  if (kind !== accessway.whatsapp) return
  const open = office.store
    .statement(`SELECT id FROM mass_sends WHERE appid = ? AND state IN (${waiting}, ${sending})`)
    .all(appid) as { id: number }[]
  for (const { id } of open) end(office, id)
}

export function deleteTask(office: Office, id: number): void {
  const { store, jobs } = office
  store.write(() => {
    if (rowOf(store, id).state === sending) throw new ServiceError('limit_error')
    store.statement('DELETE FROM mass_sends WHERE id = ?').run(id)
    jobs.cancel(massSending, String(id))
    tellWindows(office, 'massSends')
  })
}
