import { createHash, randomBytes } from 'node:crypto'
import { operatorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { SignInRequest } from '@/contract/serviceLink'
import { timeText } from '@/contract/text/timeText'
import { recordSignIn } from '../facts/signIns'
import type { Desk, Office } from '../../office'
import { demandAllowedOrigin } from './restrictions'
import { setStatus } from './status'
import { demandPassword } from './wrongPasswords'

/** The company may no longer use the service. */
const ACCOUNT_STOPPED = 1065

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

  const { operatorid = 0, name } = request
  const agent = store.first(
    query
      .selectFrom('agents')
      .select(['id', 'password'])
      .where((is) => is.or([is('id', '=', operatorid), is('operatorname', '=', name)]))
      .where('deleted', '=', 0)
      // Another can have the name by now, or they themselves a new account of the same name.
      .orderBy((is) => is('id', '=', operatorid), 'desc'),
  )
  if (!agent) throw new ServiceError('loginname_invalid')
  await demandPassword(office, agent, request.password, ip)
  demandAllowedOrigin(office, agent.id, ip)
  return openSignIn(office, agent.id, ip)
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

/** Ends an agent's work. */
export function signOut(office: Office, agentid: number, reason?: 'client_offline'): void {
  setStatus(office, agentid, operatorStatus.offline, 0)
  endSignIns(office, agentid, reason)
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
