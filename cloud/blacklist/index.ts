/*
 * Connects the blocking functions to the agents' calls, which demand the visitor first, and to
 * routing, which refuses whoever is flagged or comes from a blocked address.
 */
import { answers, type Area } from '../area'
import { forEach } from '../chat/access'
import { demandVisitor } from '../chat/visitors'
import { blockVisitor, isBlockedIp, unblockVisitor } from './blocking'
import { blacklistMigrations } from './schema'

const operations = answers('hostChat', {
  addBlacklist(desk, { visitorid, reason, blockip }) {
    demandVisitor(desk, visitorid)
    blockVisitor(desk, visitorid, { reason, withIp: blockip === 1 })
  },
  // Takes no blockip, so addresses stay open here.
  batchAddBlacklist: (desk, { visitorids, reason }) =>
    forEach(visitorids, (visitorid) => {
      demandVisitor(desk, visitorid)
      blockVisitor(desk, visitorid, { reason })
    }),
  removeBlacklist(desk, { visitorid }) {
    demandVisitor(desk, visitorid)
    unblockVisitor(desk, visitorid)
  },
})

export const blacklist: Area = {
  migrations: blacklistMigrations,
  answers: [operations],
  routing: {
    // The flag is tested first, which spares the address lookup for visitors who are blocked
    // themselves.
    blocked: (office, { isblack, ip }) =>
      isblack || isBlockedIp(office, ip) ? { to: 'refuse', error: 'block_error' } : undefined,
  },
}
