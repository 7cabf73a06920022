import { operatorStatus } from '@/contract/enums'
import { spanSince } from '@/cloud/ground/clock'
import type { Office } from '../../office'
import { readNote, writeNote } from '@/cloud/ground/settings/records'

/** Agents whose line broke, or whose program or service starts anew, are back by then. */
export const TIME_TO_RETURN = 30_000
/** A proxy is mended or a version changed by then; a last agent who only shut the lid keeps no customer waiting longer. */
const TIME_TO_REPAIR = 15 * 60_000

const BACK = 'linesback'

const SOMEBODY = `SELECT 1 FROM agents WHERE status <> ${operatorStatus.offline} AND deleted = 0 LIMIT 1`
const IS_SIGNED_IN = `SELECT 1 FROM agent_states JOIN signins USING (agentid) WHERE until = ? AND ended = '' LIMIT 1`

export const isSomebodyThere = ({ store }: Pick<Office, 'store'>): boolean =>
  !!store.statement(SOMEBODY).get()

/** When the last agent went offline. */
export const lastLeft = ({ store }: Pick<Office, 'store'>): number =>
  Number(store.statement('SELECT max(until) FROM agent_states').pluck().get())

const MISSED = 'agentsmissed'

/** Call it when agents turn out not to have come back after the service did: until now they counted as there. */
export const noteMissing = ({ store, clock }: Office): void =>
  writeNote(store, MISSED, String(clock.now().getTime()))

/** Until when somebody counted as there, which can be later than they were. */
export const lastExpected = (office: Pick<Office, 'store'>): number =>
  Math.max(lastLeft(office), Number(readNote(office.store, MISSED) ?? 0))

/** Nobody is there, and whoever went last hasn't signed out. */
function areAllLost(office: Office): boolean {
  if (isSomebodyThere(office)) return false
  const left = lastLeft(office)
  return spanSince(office.clock, left) < TIME_TO_REPAIR && !!office.store.statement(IS_SIGNED_IN).get(left)
}

/** Call it before an agent counts as there again. */
export function noteReturn(office: Office): void {
  if (areAllLost(office)) writeNote(office.store, BACK, String(office.clock.now().getTime()))
}

/** Since when agents are there again whose lines had all broken. */
export const backSince = ({ store }: Pick<Office, 'store'>): number => Number(readNote(store, BACK) ?? 0)

/**
 * The lines of all agents have broken at once, as with the company's proxy or an update: nobody has left, and nobody's
 * conversations may end for it. It lasts until they had their time to come back after the first of them.
 */
export function isCutOff(office: Office): boolean {
  if (office.clock.elapsed() < TIME_TO_RETURN) return true
  return isSomebodyThere(office)
    ? spanSince(office.clock, backSince(office)) < TIME_TO_RETURN
    : areAllLost(office)
}
