/*
 * Keeps ranges of blocked addresses and tells whether an address lies in one. Checks run against a
 * list held in memory for each store, which is built from the table when needed and thrown away by
 * the functions here that change the table. A block ends by the clock alone: its row stays and
 * moves from those in force to those that are over.
 */
import { BlockList, isIP } from 'node:net'
import { isAddress, plainAddress } from '@/contract/addresses'
import { blockMinutes, type BlockedAddresses, type NewAddressBlock } from '@/contract/protection'
import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

const MINUTE = 60_000
/**
 * An `expiretime` of 0 means that the block has no end.
 */
const IN_FORCE = 'SELECT * FROM blocked_ips WHERE expiretime = 0 OR expiretime > ?'
const SAME =
  'SELECT 1 FROM blocked_ips WHERE ipsstart = ? AND ipsend = ? AND (expiretime = 0 OR expiretime > ?)'
/**
 * A block is over from the very millisecond of its end, so no row is both in force and over.
 */
const OVER = 'SELECT * FROM blocked_ips WHERE expiretime > 0 AND expiretime <= ?'

const familyOf = (ip: string) => (isIP(ip) === 6 ? 'ipv6' : 'ipv4')

/**
 * The family is taken from the start of a range, so both ends have to be of the same one.
 */
function listOf(blocks: readonly Pick<BlockedAddresses, 'ipsstart' | 'ipsend'>[]): BlockList {
  const list = new BlockList()
  for (const { ipsstart, ipsend } of blocks) list.addRange(ipsstart, ipsend, familyOf(ipsstart))
  return list
}

/** All that is in force, until the next block ends; whoever changes the blocks forgets it. */
const known = new WeakMap<Store, { list: BlockList; from: number; until: number }>()

/** Whether nobody from this address may write. */
export function isBlockedIp({ store, clock }: Pick<Office, 'store' | 'clock'>, ip: string): boolean {
  // What is no address at all can't be in a range, and the list is asked with valid ones only.
  if (!isIP(ip)) return false
  const now = clock.now().getTime()
  let found = known.get(store)
  // The list holds what was in force at `from`, so a clock set back makes it useless too, as
  // blocks that had ended by then may be in force again.
  if (!found || now < found.from || now >= found.until) {
    const blocks = store.statement(IN_FORCE).all(now) as BlockedAddresses[]
    // Ends of 0, 5000 and 9000 give 5000, when the list first becomes wrong. Blocks without an end
    // count as Infinity, and so does having none, which keeps the list until a change.
    const until = Math.min(...blocks.map(({ expiretime }) => expiretime || Infinity))
    found = { list: listOf(blocks), from: now, until }
    known.set(store, found)
  }
  return found.list.check(ip, familyOf(ip))
}

type Block = Pick<BlockedAddresses, 'ipsstart' | 'ipsend' | 'reason'> & { expirekind?: number }

export function blockAddresses(desk: Desk, { expirekind = 0, ...block }: Block): void {
  const { store, clock, agent } = desk
  const createtime = clock.now().getTime()
  // The kind of duration is stored along with the end worked out from it, so that pages can show
  // which was chosen.
  const row = { ...block, expirekind, expiretime: endOf(desk, expirekind), createtime, updateby: agent.id }
  store.run(store.query.insertInto('blocked_ips').values(row))
  known.delete(store)
}

/** When a block ends that begins now. */
const endOf = ({ clock }: Office, expirekind: number) =>
  expirekind ? clock.now().getTime() + blockMinutes[expirekind]! * MINUTE : 0

const canonical = ({ ipsstart, ipsend, ...block }: NewAddressBlock) => ({
  ...block,
  ipsstart: plainAddress(ipsstart),
  ipsend: plainAddress(ipsend),
})

export function addBlock(desk: Desk, given: NewAddressBlock): void {
  const { store, clock } = desk
  // The check below compares text, so both ends need their plain form first; otherwise one address
  // written in two ways would pass as two.
  const block = canonical(given)
  // Pages know this code as "is there already".
  if (store.statement(SAME).get(block.ipsstart, block.ipsend, clock.now().getTime()))
    throw new ServiceError('authorize_error')
  blockAddresses(desk, block)
}

/** Another duration runs from now on. The addresses stay as they are. */
export function changeBlock(
  desk: Desk,
  id: number,
  { reason, expirekind }: Pick<NewAddressBlock, 'reason' | 'expirekind'>,
): void {
  const { store, agent } = desk
  // The end is counted from the moment of the change and not from when the block began.
  const changes = { reason, expirekind, expiretime: endOf(desk, expirekind), updateby: agent.id }
  const { changes: changed } = store.run(
    store.query.updateTable('blocked_ips').set(changes).where('id', '=', id),
  )
  // No row has this id, for instance because the block was removed meanwhile.
  if (!changed) throw new ServiceError('data_error')
  known.delete(store)
}

export function removeBlocks({ store }: Office, ids: readonly number[]): void {
  store.run(store.query.deleteFrom('blocked_ips').where('id', 'in', ids))
  known.delete(store)
}

/** Blocks in force or over, the newest first, whose addresses hold the text or the address. */
export function findBlocks({ store, clock }: Office, isOver: boolean, ip: string): BlockedAddresses[] {
  const blocks = store
    .statement(`${isOver ? OVER : IN_FORCE} ORDER BY id DESC`)
    .all(clock.now().getTime()) as BlockedAddresses[]
  const wanted = ip.trim()
  const inside = isAddress(wanted) && plainAddress(wanted)
  return blocks.filter(
    (block) =>
      block.ipsstart.includes(wanted) ||
      block.ipsend.includes(wanted) ||
      (inside && listOf([block]).check(inside)),
  )
}
