/*
 * Binds the agents' requests about blocks to the functions that carry them out, and refuses
 * blocked visitors when a conversation is routed. Two sets of answers share the lists: one works
 * from a conversation by visitor, the other from the settings by block id. Requests that change
 * something run through `telling`, so the lists that other agents have open follow.
 */
import type { BlockPage } from '@/contract/protection'
import { answers, type Area } from '../../area'
import { forEach } from '../desk/access'
import { demandVisitor } from '../chat/visitors/visitors'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { addBlock, changeBlock, findBlocks, isBlockedIp, removeBlocks } from './addresses'
import { addressOf, blockVisitor, unblockVisitor } from './blocking'
import { isRuledOut } from './rules'
import { blacklistMigrations } from './schema'
import { blockedVisitors, visitorsOf } from './visitors'

/** Others who have the lists open see what was blocked or lifted. */
const telling =
  <Given, Outcome>(change: (desk: Desk, given: Given) => Outcome) =>
  (desk: Desk, given: Given): Outcome => {
    // The change comes first, so one that throws tells nobody.
    const outcome = change(desk, given)
    tellChanged(desk, 'blacklist')
    return outcome
  }

const inConversations = answers('hostChat', {
  addBlacklist: telling((desk, { visitorid, reason, blockip }) => {
    demandVisitor(desk, visitorid)
    blockVisitor(desk, visitorid, { reason, withIp: blockip === 1 })
  }),
  batchAddBlacklist: telling((desk, { visitorids, reason }) =>
    forEach(visitorids, (visitorid) => {
      demandVisitor(desk, visitorid)
      blockVisitor(desk, visitorid, { reason })
    }),
  ),
  removeBlacklist: telling((desk, { visitorid }) => {
    demandVisitor(desk, visitorid)
    unblockVisitor(desk, visitorid)
    // Lifting the visitor's block leaves a block of their address in place, so the answer says
    // whether that one still holds.
    return { ipblocked: isBlockedIp(desk, addressOf(desk, visitorid)) }
  }),
})

const inSettings = answers('hostPreventMalicious', {
  blackListPage: blockedVisitors,
  delBlackList: telling((desk, { id }) =>
    visitorsOf(desk, [id]).forEach((visitorid) => unblockVisitor(desk, visitorid)),
  ),
  batchdelBlackList: telling((desk, { ids }) =>
    desk.store.write(() => visitorsOf(desk, ids).forEach((visitorid) => unblockVisitor(desk, visitorid))),
  ),

  ipBlackPage(desk, { page, size, islate, ip }): BlockPage<ReturnType<typeof findBlocks>[number]> {
    // Page 2 of size 20 is `slice(20, 40)`; `count` is what was found before the cut.
    const found = findBlocks(desk, islate === 1, ip)
    return { list: found.slice((page - 1) * size, page * size), count: found.length, page, size }
  },
  addIpBlack: telling(addBlock),
  editIpBlack: telling((desk, block) => changeBlock(desk, block.id, block)),
  delIpBlack: telling((desk, { id }) => removeBlocks(desk, [id])),
  batchdelIpBlack: telling(removeBlocks),
})

/** Who is kept from writing: visitors and addresses that people block, and those whom a rule keeps out. */
export const blacklist: Area = {
  migrations: blacklistMigrations,
  answers: [inConversations, inSettings],
  routing: {
    // The session's own flag is asked first, which spares the lookup of addresses and the reading
    // of rules for a visitor who is blocked already.
    blocked: (office, session) =>
      session.isblack || isBlockedIp(office, session.ip) || isRuledOut(office, session)
        ? { to: 'refuse', error: 'block_error' }
        : undefined,
  },
}
