import { createHash, randomBytes } from 'node:crypto'
import { operatorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { SignInRequest } from '@/contract/serviceLink'
import { timeText, type Clock } from '../clock'
import { recordSignIn } from '../facts/signIns'
import { InTurn } from '@/programs/inTurn'
import type { Desk, Office } from '../office'
import { isPassword } from './passwords'
import { demandAllowedOrigin } from './restrictions'
import { setStatus } from './status'

const WRONG_PASSWORDS_ALLOWED = 6
const LOCKED = 30 * 60_000
/** The company may no longer use the service. */
const ACCOUNT_STOPPED = 1065

const attempts = new InTurn()

/** Only the hash of a sign-in's id is stored: the database alone lets nobody act as an agent. */
const hashed = (text: string) => createHash('sha256').update(text).digest('hex')

export interface OpenSignIn {
  /** Known to the host that signed in alone, which takes up a lost line with it. */
  secret: string
  /** What pages and addresses of downloads carry: a ticket for files, which leads nobody back to the secret. */
  sid: string
  agentid: number
}

const ticketOf = (secret: string) => hashed(`files ${secret}`)

export async function signIn(office: Office, request: SignInRequest, ip = ''): Promise<OpenSignIn> {
  const { store } = office
  const { query } = store
  const company = store.first(
    query.selectFrom('company').selectAll().where('accountid', '=', request.accountid),
  )
  if (!company) throw new ServiceError('account_invalid')
  if (!company.active) throw new ServiceError(ACCOUNT_STOPPED)

  const agent = store.first(
    query.selectFrom('agents').select('id').where('operatorname', '=', request.name).where('deleted', '=', 0),
  )
  if (!agent) throw new ServiceError('loginname_invalid')
  // One attempt after another, or many at once would all pass the count of wrong passwords.
  await attempts.run(agent.id, () => checkPassword(office, agent.id, request.password))
  demandAllowedOrigin(office, agent.id, ip)
  return openSignIn(office, agent.id, ip)
}

/** When locks end by the clock that only runs forward. After a restart the stored time of day must do. */
const lockEnds = new WeakMap<Clock, Map<number, number>>()

async function checkPassword({ store, clock }: Office, agentid: number, password: string): Promise<void> {
  const { query } = store
  const ends = lockEnds.get(clock) ?? new Map<number, number>()
  lockEnds.set(clock, ends)
  const agent = store.first(query.selectFrom('agents').selectAll().where('id', '=', agentid))!
  const now = clock.now()
  const end = ends.get(agentid)
  const isLocked = end === undefined ? agent.lockeduntil > timeText(now) : clock.elapsed() < end
  if (isLocked) throw new ServiceError('pwdlocked_error')
  ends.delete(agentid)

  const change = (wrongpasswords: number, lockeduntil = '') =>
    store.run(query.updateTable('agents').set({ wrongpasswords, lockeduntil }).where('id', '=', agentid))
  if (await isPassword(password, agent.password)) {
    change(0)
    return
  }
  const count = (agent.lockeduntil ? 0 : agent.wrongpasswords) + 1
  if (count > WRONG_PASSWORDS_ALLOWED) {
    change(0, timeText(new Date(now.getTime() + LOCKED)))
    ends.set(agentid, clock.elapsed() + LOCKED)
    throw new ServiceError('pwdlocked_error')
  }
  change(count)
  throw new ServiceError('password_error', { count })
}

/** Lets an agent try again at once whom wrong passwords locked out: there is a new one. */
export function unlock({ store, clock }: Office, agentid: number): void {
  lockEnds.get(clock)?.delete(agentid)
  store.run(
    store.query.updateTable('agents').set({ wrongpasswords: 0, lockeduntil: '' }).where('id', '=', agentid),
  )
}

function openSignIn(office: Office, agentid: number, ip: string): OpenSignIn {
  const { store, clock } = office
  const secret = randomBytes(24).toString('base64url')
  const sid = ticketOf(secret)
  store.write(() => {
    endSignIns(office, agentid, 'client_sid_error')
    const since = timeText(clock.now())
    store.run(store.query.insertInto('signins').values({ sid: hashed(sid), agentid, since, ended: '' }))
    setStatus(office, agentid, operatorStatus.online, 0)
    recordSignIn(office, agentid, ip)
  })
  return { secret, sid, agentid }
}

/** The sign-in that a host held before its line broke, unless it has ended. */
export function heldSignIn(office: Office, secret: string): OpenSignIn | undefined {
  const sid = ticketOf(secret)
  const desk = deskOf(office, sid)
  return desk && { secret, sid, agentid: desk.agent.id }
}

/** Ends every sign-in of an agent; its window tells why and closes. */
export function endSignIns(
  office: Office,
  agentid: number,
  reason?: 'client_sid_error' | 'client_offline',
): void {
  const { store, hub, clock } = office
  const codes = { client_sid_error: 1010, client_offline: 1009 }
  if (reason) hub.toAgent(agentid, 'JSMain.errorConfirm', { code: codes[reason] })
  store.afterCommit(() => hub.closeAgent(agentid))
  store.run(
    store.query
      .updateTable('signins')
      .set({ ended: timeText(clock.now()) })
      .where('agentid', '=', agentid)
      .where('ended', '=', ''),
  )
}

/** The agent behind a sign-in's id, with the rights of the moment, or nothing once it has ended. */
export function deskOf(office: Office, sid: string): Desk | undefined {
  const row = office.store
    .statement(
      `SELECT a.id, r.permissions FROM signins s
       JOIN agents a ON a.id = s.agentid JOIN roles r ON r.id = a.roleid
       WHERE s.sid = ? AND s.ended = '' AND a.deleted = 0`,
    )
    .get(hashed(sid)) as { id: number; permissions: string } | undefined
  if (!row) return undefined
  const codes = `,${row.permissions},`
  return { ...office, agent: { id: row.id, sid, may: (right) => codes.includes(`,${right},`) } }
}

/** An agent's windows: what follows for them when something changed. */
export const desksOf = (office: Office, agentid: number): Desk[] =>
  office.hub.sidsOf(agentid).flatMap((sid) => deskOf(office, sid) ?? [])
