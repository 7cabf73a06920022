/*
 * Keeps the list of quick buttons and answers the calls that load, add, edit, delete and reorder
 * them. Editing and deleting also go through `followButton`, which rewrites the copies held in
 * replies within the same `store.write`. Every change ends by telling that the list has changed.
 */
import type { ButtonCopy } from '@/contract/quickReplies'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../area'
import type { Desk, Office } from '../office'
import { lastPlace, moveTo } from '../ordering'
import { tellChanged } from '../settings/changedLists'
import { offerAnew } from './readers'
import { COMPANY, readButtons } from './records'

const MOST_BUTTONS = 50
const LIST = 'quickButtons'

/** Replies hold copies of their buttons, which follow a change: customers would go on calling the former number. */
function followButton(desk: Desk, id: number, now?: Omit<ButtonCopy, 'id'>): void {
  const { store } = desk
  const { query } = store
  // Replies without buttons hold an empty string, which `JSON.parse` would refuse, so the query
  // leaves them out.
  const withButtons = query.selectFrom('replies').select(['id', 'buttons']).where('buttons', '<>', '')
  // This filter also writes: it saves each reply that has the button and keeps it in `changed`.
  const changed = store.all(withButtons).filter((reply) => {
    const copies = JSON.parse(reply.buttons) as ButtonCopy[]
    if (!copies.some((copy) => copy.id === id)) return false
    // With copies 3 and 7, editing 7 gives 3 and the new 7 in the same place, while deleting 7
    // leaves 3 alone.
    const kept = copies.flatMap((copy) => (copy.id !== id ? copy : now ? { id, ...now } : []))
    const buttons = kept.length ? JSON.stringify(kept) : ''
    store.run(query.updateTable('replies').set({ buttons }).where('id', '=', reply.id))
    return true
  })
  // Replies are offered again once, after the last is saved, and not at all if none held the
  // button.
  if (changed.length) offerAnew(desk, COMPANY)
}

const page = (office: Office) => ({ buttons: readButtons(office) })

export const buttonOperations = [
  answers('hostQuickReply', { quickButtonLoad: page }),
  answers('hostRobotFlow', { 'post quickbutton:litelist': page }),
  answers('hostAutomation', { 'post quickbutton:litelist': page }),
  answers('hostQuickButton', {
    quickButtonLoad: page,

    addQucikbtn(desk, button) {
      const { store } = desk
      return store.write(() => {
        const others = store.all(store.query.selectFrom('quick_buttons').select('seq'))
        // With 49 buttons another is accepted, with 50 it is refused.
        if (others.length >= MOST_BUTTONS) throw new ServiceError('limit_error')
        const row = { ...button, seq: lastPlace(others) }
        tellChanged(desk, LIST)
        return { id: store.run(store.query.insertInto('quick_buttons').values(row)).id, ...row }
      })
    },

    editQucikbtn(desk, { id, ...button }) {
      const { store } = desk
      // The remark is saved with the button but stays out of the copies in replies.
      const { remark: _remark, ...copied } = button
      store.write(() => {
        const update = store.query.updateTable('quick_buttons').set(button).where('id', '=', id)
        // An unknown id changes no row and ends here, before any reply is rewritten.
        if (!store.run(update).changes) throw new ServiceError('data_error')
        followButton(desk, id, copied)
        tellChanged(desk, LIST)
      })
    },

    deleteQucikbtn(desk, { id }) {
      const { store } = desk
      store.write(() => {
        store.run(store.query.deleteFrom('quick_buttons').where('id', '=', id))
        followButton(desk, id)
        tellChanged(desk, LIST)
      })
    },

    swapSeqButton(desk, { id, seq }) {
      moveTo(desk.store, 'quick_buttons', Number(id), seq)
      tellChanged(desk, LIST)
    },
  }),
]
