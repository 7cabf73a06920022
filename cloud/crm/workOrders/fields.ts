/*
 * Manages the fields a company adds to its work order forms, which are either in use (state 0) or
 * archived (state 1). Each change makes its checks and its update within one write, and then tells
 * that the list has changed. Refusals the user can act on carry a description; the rest are plain
 * `data_error`.
 */
import { ServiceError } from '@/contract/serviceError'
import {
  hasOptions,
  isSystemField,
  type SettingRefusal,
  type WorkOrderField,
} from '@/contract/workOrderTemplates'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'

/** How many fields can be in use; the archive takes as many new ones. */
const MOST = 50

export function refuse(description: SettingRefusal['description']): never {
  throw new ServiceError('limit_error', { description })
}

/**
 * Counts one state by itself. With 49 there the fiftieth still goes in, and the next is refused.
 */
function demandRoom({ store }: Desk, state: WorkOrderField['state']): void {
  const { query } = store
  const there = query.selectFrom('work_order_fields').select('id').where('state', '=', state)
  if (store.all(there).length >= MOST) refuse('count error')
}

export const fieldOperations = answers('hostWorkOrder', {
  getFieldList: ({ store }, { state }) => ({
    list: store.all(
      store.query.selectFrom('work_order_fields').selectAll().where('state', '=', state).orderBy('id'),
    ),
  }),

  addField(desk, field) {
    const { store } = desk
    store.write(() => {
      // Looks in both states, so an archived field goes on holding its name.
      const other = store.query.selectFrom('work_order_fields').select('id').where('name', '=', field.name)
      if (isSystemField(field.name) || store.first(other)) refuse('name error')
      demandRoom(desk, field.state)
      // Options sent for a type that has none are dropped rather than stored.
      const extra = hasOptions(field.type) ? field.extra! : ''
      store.run(store.query.insertInto('work_order_fields').values({ ...field, extra }))
      tellChanged(desk, 'workOrderFields')
    })
  },

  /** Key and type stay as they are: templates and stored work orders go by them. */
  updateField(desk, { id, label, remark, extra = '' }) {
    const { store } = desk
    const { query } = store
    store.write(() => {
      // The stored type decides whether options are needed, since the type itself cannot be
      // changed here.
      const field = store.first(query.selectFrom('work_order_fields').select('type').where('id', '=', id))
      if (!field || (hasOptions(field.type) && !extra)) throw new ServiceError('data_error')
      const changed = { label, remark, extra: hasOptions(field.type) ? extra : '' }
      store.run(query.updateTable('work_order_fields').set(changed).where('id', '=', id))
      tellChanged(desk, 'workOrderFields')
    })
  },

  updateFieldByState(desk, { id, state }) {
    const { store } = desk
    store.write(() => {
      // Only the way back into use is limited; archiving is not, so the archive can grow beyond
      // the fifty. The check counts the field itself if it is in use already.
      if (state === 0) demandRoom(desk, state)
      const update = store.query.updateTable('work_order_fields').set({ state }).where('id', '=', id)
      // No row changed means there is no field with this id.
      if (!store.run(update).changes) throw new ServiceError('data_error')
      tellChanged(desk, 'workOrderFields')
    })
  },
})
