/*
 * Stores the templates that work orders are made from and passes new orders round among the agents
 * a template names. The operations read and change one table, and those that change it finish with
 * tellChanged for the same list. nextInTurn works on that table too: it keeps its place in
 * lastoid, which the columns read out for the list leave out.
 */
import { ServiceError } from '@/contract/serviceError'
import type { FormerTemplate } from '@/contract/workOrders'
import type { Assignment, WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { nextAfter } from '@/cloud/company/agents/nextAfter'
import { answers } from '../../area'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import type { Store } from '@/cloud/ground/store/store'
import { agentsWithOrders } from './access'
import { refuse } from './fields'

/**
 * Checked before the insert: with 50 templates present, the next one is refused.
 */
const MOST = 50
const LIST = 'workOrderTemplates'

const columns = [
  'id',
  'name',
  'remark',
  'fields',
  'settings',
  'creator',
  'createtime',
  'updateby',
  'updatetime',
] as const

/** The company's templates in their order. */
export const readTemplates = ({ store }: Pick<Office, 'store'>): WorkOrderTemplate[] =>
  store.all(store.query.selectFrom('work_order_templates').select(columns).orderBy('seq').orderBy('id'))

/** Those that were deleted, for the work orders made from them. */
export const formerTemplates = ({ store }: Pick<Office, 'store'>) =>
  store.statement('SELECT id, name FROM former_work_order_templates').all() as FormerTemplate[]

const page = (office: Office) => ({ list: readTemplates(office) })

/** Who is next to get a work order of the template that nobody is named for; 0 where it waits for somebody to take it. */
export function nextInTurn(store: Store, templateid: number): number {
  const { query } = store
  const template = store.first(
    query.selectFrom('work_order_templates').select(['settings', 'lastoid']).where('id', '=', templateid),
  )
  // A template that is not found counts as mode 0, so the function returns before template is used
  // as present below.
  const assignment = JSON.parse(template?.settings ?? '{"mode":"0"}') as Assignment
  if (assignment.mode === '0') return 0
  // The settings hold the ids as text, while lastoid and the agents who can take orders are
  // numbers.
  const next = nextAfter(template!.lastoid, assignment.oids.map(Number), agentsWithOrders(store))
  // With nobody able to take the order, lastoid stays, so the turn goes on from the same place
  // later.
  if (next)
    store.run(query.updateTable('work_order_templates').set({ lastoid: next }).where('id', '=', templateid))
  return next
}

/**
 * The new seq is one above the highest, not the count: rows at 0, 1 and 5 give count 3 and seq 6.
 * In an empty table max is null and seq starts at 0.
 */
const COUNTED = 'SELECT count(*) AS count, ifnull(max(seq) + 1, 0) AS seq FROM work_order_templates'
const changedBy = ({ clock, agent }: Desk) => ({ updateby: agent.id, updatetime: clock.now().getTime() })

export const templateOperations = [
  answers('hostChat', { getTemplateList: page }),
  answers('hostWorkOrder', {
    getTemplateList: page,

    addTemplate(desk, template) {
      const { store } = desk
      store.write(() => {
        const { count, seq } = store.statement(COUNTED).get() as { count: number; seq: number }
        if (count >= MOST) refuse('count error')
        const changed = changedBy(desk)
        const created = { creator: changed.updateby, createtime: changed.updatetime }
        store.run(
          store.query.insertInto('work_order_templates').values({ ...template, ...created, ...changed, seq }),
        )
        tellChanged(desk, LIST)
      })
    },

    updateTemplate(desk, { id, ...template }) {
      const { store } = desk
      // The agent and time come last in the spread, so they win over the same keys in the request.
      const changed = { ...template, ...changedBy(desk) }
      const update = store.query.updateTable('work_order_templates').set(changed).where('id', '=', id)
      // No changed row means that no template has this id, and then nobody is told.
      if (!store.run(update).changes) throw new ServiceError('data_error')
      tellChanged(desk, LIST)
    },

    updateTemplateBySeq(desk, { ids }) {
      const { store } = desk
      store.write(() => {
        for (const { id, seq } of ids)
          store.run(store.query.updateTable('work_order_templates').set({ seq }).where('id', '=', id))
        // Told once after the loop, however many templates were moved.
        tellChanged(desk, LIST)
      })
    },

    /** Work orders made from it stay. */
    deleteTemplate(desk, { id }) {
      desk.store.run(desk.store.query.deleteFrom('work_order_templates').where('id', '=', id))
      tellChanged(desk, LIST)
    },
  }),
]
