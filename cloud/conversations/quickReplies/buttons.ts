/*
 * Serves the quick buttons to several hosts, which all read them through the same `page`, while
 * `hostQuickButton` alone can also change them. A change goes straight to the `quick_buttons`
 * table and then names the list to `tellChanged`. Buttons have no owner column, so there is one
 * shared list for all agents.
 */
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Office } from '../../office'
import { lastPlace, moveTo } from '@/cloud/ground/ordering'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { readButtons } from './records'

const MOST_BUTTONS = 50
const LIST = 'quickButtons'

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
        // Count and insert share one write, so the limit is judged on the rows the new one joins:
        // with 49 there is room, with 50 it throws. The same rows also give `lastPlace` its
        // numbers.
        const others = store.all(store.query.selectFrom('quick_buttons').select('seq'))
        if (others.length >= MOST_BUTTONS) throw new ServiceError('limit_error')
        const row = { ...button, seq: lastPlace(others) }
        tellChanged(desk, LIST)
        return { id: store.run(store.query.insertInto('quick_buttons').values(row)).id, ...row }
      })
    },

    editQucikbtn(desk, { id, ...button }) {
      const { store } = desk
      const update = store.query.updateTable('quick_buttons').set(button).where('id', '=', id)
      // No changed row means that the id doesn't exist; throwing here also keeps `tellChanged`
      // from announcing an edit that never happened.
      if (!store.run(update).changes) throw new ServiceError('data_error')
      tellChanged(desk, LIST)
    },

    deleteQucikbtn(desk, { id }) {
      desk.store.run(desk.store.query.deleteFrom('quick_buttons').where('id', '=', id))
      tellChanged(desk, LIST)
    },

    swapSeqButton(desk, { id, seq }) {
      moveTo(desk.store, 'quick_buttons', Number(id), seq)
      tellChanged(desk, LIST)
    },
  }),
]
