import { isIP } from 'node:net'
import { msgType, visitorStatus } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { addEvent } from '../chat/messages/messages'
import { agentName } from '../chat/visitors/names'
import { changeVisitor } from '../chat/visitors/visitors'
import { keepEnded } from '../dialogueRules/ending'
import type { Desk, Office } from '../../office'
import { blockAddresses, isBlockedIp } from './addresses'

interface Block {
  reason: string
  /** Also keeps everybody else out who comes from the visitor's address. */
  withIp?: boolean
}

/** Keeps a visitor from writing. `by` 0 is the service itself. */
export function keepOut(office: Office, visitorid: string, reason: string, by: number): void {
  const { store, clock } = office
  const visitor = store.statement('SELECT isblack FROM visitors WHERE visitorid = ?').get(visitorid)
  if (!visitor) throw new ServiceError('visitorid_invalid')
  if ((visitor as { isblack: number }).isblack) return
  const row = { visitorid, reason, createtime: clock.now().getTime(), updateby: by }
  store.write(() => {
    store.run(store.query.insertInto('blocked_visitors').values(row))
    changeVisitor(office, visitorid, { isblack: 1 })
    announce(office, visitorid, by, { isblack: true, reason })
  })
}

/** From where the visitor came last; empty where nobody knows. */
export const addressOf = ({ store }: Office, visitorid: string): string =>
  store.statement('SELECT ip FROM visitors WHERE visitorid = ?').pluck().get(visitorid) as string

/** The same by an agent. */
export function blockVisitor(desk: Desk, visitorid: string, { reason, withIp = false }: Block): void {
  const { store, agent } = desk
  store.write(() => {
    keepOut(desk, visitorid, reason, agent.id)
    if (!withIp) return
    const ip = addressOf(desk, visitorid)
    if (isIP(ip) && !isBlockedIp(desk, ip)) blockAddresses(desk, { ipsstart: ip, ipsend: ip, reason })
  })
}

/** Lets a visitor write again. A block of the address stays: it may concern others. */
export function unblockVisitor(desk: Desk, visitorid: string): void {
  const { store } = desk
  store.write(() => {
    const lifted = store.statement('DELETE FROM blocked_visitors WHERE visitorid = ? RETURNING createtime')
    const since = lifted.pluck().get(visitorid) as number | undefined
    if (since === undefined) return
    // What they wrote beyond an AI employee's cap isn't held against them any more.
    store.statement('DELETE FROM robot_floods WHERE visitorid = ?').run(visitorid)
    changeVisitor(desk, visitorid, { isblack: 0 })
    announce(desk, visitorid, desk.agent.id, { isblack: false, reason: '' })
    keepEnded(desk, visitorid, since)
  })
}

function announce(
  office: Office,
  visitorid: string,
  by: number,
  change: { isblack: boolean; reason: string },
): void {
  const session = office.chat.live.get(visitorid)
  if (!session) return
  addEvent(office, session, 'blacklist', { ...change, nickname: agentName(office, by) })
  office.events.tell('blocked', { visitorid, sessionid: session.sessionid })
}

const TOLD = `SELECT 1 FROM messages
  WHERE sessionid = ? AND msgtype = ${msgType.blacklist} AND json_extract(content, '$.unheard') LIMIT 1`

/**
 * An agent waits for a visitor whose address or region was blocked on account of somebody else. Once in a conversation, they learn
 * why nothing comes.
 */
export function tellUnheard(office: Office, visitorid: string): void {
  const { store, chat } = office
  const session = chat.live.get(visitorid)
  if (!session || session.isblack) return
  if (session.status !== visitorStatus.chat || session.currentoperatortype !== 0) return
  if (store.statement(TOLD).get(session.sessionid)) return
  const content = { isblack: true, nickname: '', reason: '', unheard: 1 } as const
  store.write(() => void addEvent(office, session, 'blacklist', content))
}
