import { ServiceError } from '@/contract/serviceError'
import { InTurn } from '@/programs/inTurn'
import type { Clock } from '@/cloud/ground/clock'
import { networkOf } from '@/cloud/ground/gate/address'
import type { Office } from '../../office'
import { isPassword } from './passwords'

const ALLOWED = 6
/** Those from wherever the agent never signed in, taken together: far too few to find a password. */
const ALLOWED_ELSEWHERE = 100
const ELSEWHERE = 'elsewhere'
const LOCKED = 30 * 60_000
const COUNTED = 24 * 60 * 60_000

/** When locks end by the clock that only runs forward. After a restart the stored time of day must do. */
const lockEnds = new WeakMap<Clock, Map<string, number>>()

function endsOf(clock: Clock): Map<string, number> {
  const ends = lockEnds.get(clock) ?? new Map<string, number>()
  lockEnds.set(clock, ends)
  return ends
}

const keyOf = (agentid: number, place: string) => `${agentid} ${place}`

const attempts = new InTurn()

/** Whether the agent was at a place before; the wrong passwords of others count apart from theirs there. */
function hasSignedIn({ store }: Office, agentid: number, place: string): boolean {
  const ips = store.statement('SELECT DISTINCT ip FROM sign_ins WHERE agentid = ?').pluck().all(agentid)
  return (ips as string[]).some((ip) => networkOf(ip) === place)
}

function forget({ store, clock }: Office, agentid: number, place: string): void {
  endsOf(clock).delete(keyOf(agentid, place))
  store.statement('DELETE FROM wrong_passwords WHERE agentid = ? AND place = ?').run(agentid, place)
}

function countOf(office: Office, agentid: number, place: string): number {
  const { store, clock } = office
  const end = endsOf(clock).get(keyOf(agentid, place))
  if (end !== undefined && clock.elapsed() < end) return Infinity
  if (end !== undefined) forget(office, agentid, place)
  const sql = 'SELECT count FROM wrong_passwords WHERE agentid = ? AND place = ? AND until > ?'
  const count = store.statement(sql).pluck().get(agentid, place, clock.now().getTime())
  return (count as number | undefined) ?? 0
}

/** Counts one more; whoever has more than allowed is locked out there for a while. */
function addWrong(office: Office, agentid: number, place: string, allowed: number): number {
  const { store, clock } = office
  const now = clock.now().getTime()
  const count = countOf(office, agentid, place) + 1
  const isLocked = count > allowed
  if (isLocked) endsOf(clock).set(keyOf(agentid, place), clock.elapsed() + LOCKED)
  store.write(() => {
    store.statement('DELETE FROM wrong_passwords WHERE until < ?').run(now)
    store
      .statement('REPLACE INTO wrong_passwords (agentid, place, count, until) VALUES (?, ?, ?, ?)')
      .run(agentid, place, count, now + (isLocked ? LOCKED : COUNTED))
  })
  return count
}

/**
 * Refuses a wrong password, and any after too many of them. Who guesses from elsewhere locks no agent out at an address
 * where they signed in before.
 */
export async function demandPassword(
  office: Office,
  agent: { id: number; password: string },
  password: string,
  ip: string,
): Promise<void> {
  const place = networkOf(ip)
  const isKnown = hasSignedIn(office, agent.id, place)
  const limits: [place: string, allowed: number][] = [[place, ALLOWED]]
  if (!isKnown) limits.push([ELSEWHERE, ALLOWED_ELSEWHERE])
  // One attempt after another, or many at once would all pass the count of wrong passwords.
  await attempts.run(keyOf(agent.id, isKnown ? place : ELSEWHERE), async () => {
    if (limits.some(([at, allowed]) => countOf(office, agent.id, at) > allowed))
      throw new ServiceError('pwdlocked_error')
    if (await isPassword(password, agent.password)) return forget(office, agent.id, place)
    const [count] = limits.map(([at, allowed]) => addWrong(office, agent.id, at, allowed))
    throw count! > ALLOWED
      ? new ServiceError('pwdlocked_error')
      : new ServiceError('password_error', { count })
  })
}

/** Lets an agent try again at once whom wrong passwords locked out: there is a new one. */
export function unlock({ store, clock }: Office, agentid: number): void {
  const ends = endsOf(clock)
  for (const key of ends.keys()) if (key.startsWith(keyOf(agentid, ''))) ends.delete(key)
  store.statement('DELETE FROM wrong_passwords WHERE agentid = ?').run(agentid)
}
