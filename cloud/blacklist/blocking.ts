import { BlockList, isIP } from 'node:net'
import { ServiceError } from '@/contract/serviceError'
import { addEvent } from '../chat/messages'
import { agentName } from '../chat/names'
import { changeVisitor } from '../chat/visitors'
import type { Desk, Office } from '../office'
import type { BlockedIpTable } from './schema'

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
    if (!isblack) {
      const row = { visitorid, reason, createtime, updateby: agent.id }
      store.run(store.query.insertInto('blocked_visitors').values(row))
      changeVisitor(desk, visitorid, { isblack: 1 })
      announce(desk, visitorid, true, reason)
    }
    if (!withIp || !isIP(ip) || isBlockedIp(desk, ip)) return
    const block = { ipsstart: ip, ipsend: ip, expirekind: 0, expiretime: 0 }
    store.run(
      store.query.insertInto('blocked_ips').values({ ...block, reason, createtime, updateby: agent.id }),
    )
  })
}

/** Lets a visitor write again. A block of the address stays: it may concern others. */
export function unblockVisitor(desk: Desk, visitorid: string): void {
  const { store } = desk
  store.write(() => {
    const { changes } = store.statement('DELETE FROM blocked_visitors WHERE visitorid = ?').run(visitorid)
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

/** Whether nobody from this address may write. */
export function isBlockedIp({ store, clock }: Pick<Office, 'store' | 'clock'>, ip: string): boolean {
  const family = isIP(ip)
  if (!family) return false
  const blocks = store
    .statement('SELECT ipsstart, ipsend FROM blocked_ips WHERE expiretime = 0 OR expiretime > ?')
    .all(clock.now().getTime()) as Pick<BlockedIpTable, 'ipsstart' | 'ipsend'>[]
  const list = new BlockList()
  for (const { ipsstart, ipsend } of blocks) {
    if (isIP(ipsstart) === family) list.addRange(ipsstart, ipsend, family === 6 ? 'ipv6' : 'ipv4')
  }
  return list.check(ip, family === 6 ? 'ipv6' : 'ipv4')
}
