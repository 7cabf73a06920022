/*
 * Loads, searches, adds, edits, deletes and reorders the prepared replies themselves. Reads go
 * through `readToArrange`, since the page served here also lets people drag replies. Writes find
 * the owner from the stored group or reply, check the right to change it, and have `offerAnew`
 * send the new state once the write is committed. `addReply` and `countReplies` are shared with
 * the import, which does its own check of the owner first.
 */
import type { z } from 'zod'
import type { fastReplyInput, FastReply } from '@/contract/quickReplies'
import { MOST_REPLIES } from '@/contract/quickReplyLimits'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { lastPlace, moveTo } from '@/cloud/ground/ordering'
import { ownerOfGroup } from './groups'
import { offerAnew } from './readers'
import { COMPANY, findReply, matching, ownerOf, readToArrange, requireOwner } from './records'

type Written = Pick<
  z.output<typeof fastReplyInput>,
  'title' | 'contenttype' | 'content' | 'hotkeys' | 'buttons'
>

/** The columns of a reply as its kind and its owner allow them. */
function columnsOf(ownerid: number, { title, contenttype, content, hotkeys, buttons }: Written) {
  const clean = title.trim()
  if (!clean) throw new ServiceError('param_error')
  // Fields that don't apply are stored as '' instead of being refused. Hotkeys stay only on an
  // agent's own replies of kinds 0 to 2, so a company reply sent with "Ctrl+Alt+K" keeps none.
  // Buttons stay only on kinds 0 and 1, and an empty list "[]" becomes '' too.
  return {
    title: clean,
    contenttype,
    content,
    hotkeys: ownerid !== COMPANY && contenttype <= 2 ? (hotkeys ?? '') : '',
    buttons: contenttype <= 1 && buttons !== '[]' ? (buttons ?? '') : '',
  }
}

export function countReplies({ store }: Desk, ownerid: number): number {
  const { query } = store
  const counted = query.selectFrom('replies').select(({ fn }) => fn.countAll<number>().as('count'))
  return store.first(counted.where('ownerid', '=', ownerid))!.count
}

export function addReply(desk: Desk, ownerid: number, groupid: number, written: Written): FastReply {
  const { store } = desk
  const { query } = store
  // The limit is for each owner across all groups, while the place below is worked out within the
  // one group.
  if (countReplies(desk, ownerid) >= MOST_REPLIES) throw new ServiceError('limit_error')
  const others = store.all(query.selectFrom('replies').select('seq').where('groupid', '=', groupid))
  const row = { ...columnsOf(ownerid, written), groupid, ownerid, seq: lastPlace(others) }
  // `findReply` sees only the company's replies and the agent's own, so callers must pass an owner
  // that `requireOwner` has accepted; otherwise the `!` would hide an `undefined`.
  return findReply(desk, store.run(query.insertInto('replies').values(row)).id)!
}

/** The owner of a reply that the agent may change. */
function ownerOfReply(desk: Desk, id: number): number {
  // Another agent's reply isn't found at all and gives `data_error`; `authorize_error` is left for
  // company replies without the right to write them.
  const reply = findReply(desk, id)
  if (!reply) throw new ServiceError('data_error')
  requireOwner(desk, reply.ownerid)
  return reply.ownerid
}

export const replyOperations = answers('hostQuickReply', {
  quickReplyLoad(desk, { size, owner }) {
    const owners = owner < 0 ? [COMPANY, desk.agent.id] : [ownerOf(desk, owner)]
    const page = readToArrange(desk, ...owners)
    // Only the replies are cut to `size`; the groups stay complete, even those whose replies fall
    // beyond the cut.
    return { ...page, replys: page.replys.slice(0, size) }
  },

  quickreplySearch(desk, { owner, key }) {
    const { groups, replys } = readToArrange(desk, ownerOf(desk, owner))
    return { groups, replys: matching(replys, key), owner, key }
  },

  addQuickReply(desk, reply) {
    return desk.store.write(() => {
      // The owner comes from the group and not from `reply.ownerid`, which keeps the two columns
      // in agreement.
      const ownerid = ownerOfGroup(desk, reply.groupid)
      offerAnew(desk, ownerid)
      return addReply(desk, ownerid, reply.groupid, reply)
    })
  },

  editQuickReply(desk, { id, ...written }) {
    const { store } = desk
    return store.write(() => {
      const ownerid = ownerOfReply(desk, id)
      // `columnsOf` picks its fields, so a group or owner sent along is ignored and an edit can't
      // move a reply elsewhere.
      const update = store.query.updateTable('replies').set(columnsOf(ownerid, written))
      store.run(update.where('id', '=', id))
      offerAnew(desk, ownerid)
      return findReply(desk, id)!
    })
  },

  deleteQuickReply(desk, { groupid, ids }) {
    const { store } = desk
    store.write(() => {
      offerAnew(desk, ownerOfGroup(desk, Number(groupid)))
      const replies = store.query.deleteFrom('replies').where('groupid', '=', Number(groupid))
      // Each delete is tied to the group whose owner was checked, so an id from another group
      // matches nothing.
      for (const id of ids) store.run(replies.where('id', '=', Number(id)))
    })
    return { groupid, ids }
  },

  swapSeqReply(desk, { id, seq }) {
    desk.store.write(() => {
      offerAnew(desk, ownerOfReply(desk, Number(id)))
      moveTo(desk.store, 'replies', Number(id), seq)
    })
    return { id, seq }
  },
})
