/*
 * Blocks and unblocks a visitor, and on request blocks the visitor's address too. The
 * blocked_visitors row and the isblack flag have to change together, so both are written inside
 * one store.write, and a live conversation gets a line about it.
 */
import { isIP } from 'node:net'
import { ServiceError } from '@/contract/serviceError'
import { addEvent } from '../chat/messages'
import { agentName } from '../chat/names'
import { changeVisitor } from '../chat/visitors'
import type { Desk } from '../office'
import { blockAddresses, isBlockedIp } from './addresses'

interface Block {
  reason: string
  /** Also keeps everybody else out who comes from the visitor's address. */
  withIp?: boolean
}

/** Keeps a visitor from writing. */
export function blockVisitor(desk: Desk, visitorid: string, { reason, withIp = false }: Block): void {
  const { store, clock, agent } = desk
  const visitor = store.statement('SELECT ip, isblack FROM visitors WHERE visitorid = ?').get(visitorid)
  if (!visitor) throw new ServiceError('visitorid_invalid')
  const { ip, isblack } = visitor as { ip: string; isblack: number }
  const createtime = clock.now().getTime()
  store.write(() => {
    // A second block keeps the first reason and adds no line, yet still reaches the address check
    // below, so the address can be blocked later.
    if (!isblack) {
      const row = { visitorid, reason, createtime, updateby: agent.id }
      store.run(store.query.insertInto('blocked_visitors').values(row))
      changeVisitor(desk, visitorid, { isblack: 1 })
      announce(desk, visitorid, true, reason)
    }
    // Text that is no IP address is skipped, and one address becomes a range that starts and ends
    // with itself.
    if (withIp && isIP(ip) && !isBlockedIp(desk, ip))
      blockAddresses(desk, { ipsstart: ip, ipsend: ip, reason })
  })
}

/** Lets a visitor write again. A block of the address stays: it may concern others. */
export function unblockVisitor(desk: Desk, visitorid: string): void {
  const { store } = desk
  store.write(() => {
    const { changes } = store.statement('DELETE FROM blocked_visitors WHERE visitorid = ?').run(visitorid)
    // Without a deleted row the visitor wasn't blocked, so no line may appear.
    if (!changes) return
    changeVisitor(desk, visitorid, { isblack: 0 })
    announce(desk, visitorid, false, '')
  })
}

function announce(desk: Desk, visitorid: string, isblack: boolean, reason: string): void {
  const session = desk.chat.live.get(visitorid)
  const nickname = agentName(desk, desk.agent.id)
  if (session) addEvent(desk, session, 'blacklist', { isblack, nickname, reason })
}
