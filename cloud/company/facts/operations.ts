import type { OperationKind } from '@/contract/logs'
import type { Office } from '../../office'
import { recordFact } from '.'
import type { FactRows } from './schema'

type Origin = Pick<FactRows['sign_ins'], 'ip' | 'iplocation' | 'devicetype'>

const unknown: Origin = { ip: '', iplocation: '', devicetype: 0 }

/** An agent has one sign-in at a time: whatever they do comes from there. */
const originOf = ({ store }: Pick<Office, 'store'>, agentid: number): Origin =>
  (store
    .statement('SELECT ip, iplocation, devicetype FROM sign_ins WHERE agentid = ? ORDER BY id DESC LIMIT 1')
    .get(agentid) as Origin | undefined) ?? unknown

/** Address and place as one text: "203.0.113.7 (广东深圳)". */
export const addressText = ({ ip, iplocation }: Omit<Origin, 'devicetype'>): string =>
  iplocation ? `${ip} (${iplocation})` : ip

/**
 * Keeps that an agent did something that the company wants to look up later. Call it within the change itself, so that
 * there is no change without its record. `name` is what it concerned: an agent, a group, a role, an account.
 */
export function recordOperation(
  office: Pick<Office, 'store' | 'clock'>,
  agentid: number,
  actiontype: OperationKind,
  about: { name?: string; kind?: number } = {},
): void {
  const { devicetype, ...address } = originOf(office, agentid)
  recordFact(office, 'operation_records', agentid, {
    actiontype,
    iplocation: addressText(address),
    devicetype,
    content: JSON.stringify(about),
  })
}
