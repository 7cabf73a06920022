import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { Id } from '@/contract/sharedConfig'
import { orderScope, type FormerTemplate, type WorkOrder, type WorkOrderPage } from '@/contract/workOrders'
import { type WorkOrderCondition } from '@/contract/workOrderRequests'
import type { WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { Main_MultiLang } from '@/www/i18n/main'
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import type { Condition, Subject } from '@/www/shared/conditions/condition'
import { PAGE_SIZE, pagedList, type FoundPage } from '@/www/shared/lists/pagedList'
import { savedFilters, type FilterEntry } from '@/www/shared/lists/savedFilters'
import { checkPermissions } from '@/www/shared/config/permissions'
import { showConfirm, showDone, showErrorTip, showFailed, showUndone } from '@/www/shared/prompts'
import { noticeUpdate } from '../frame/badges'
import type { ListedScope } from './codes'
import { columns } from './columns'
import { allFilterList, fromStored, toStored } from './conditions'

interface Search {
  scope: ListedScope | typeof orderScope.found
  search: WorkOrderCondition[] | ''
}
type Answer = CodeAndFields<WorkOrderPage>

export const orderFilters = savedFilters<WorkOrderCondition[]>({
  key: 'workorderfilter',
  empty: '',
  leave: () => chooseScope('0'),
})

export const orderTable = shallowReactive({
  /** The chosen view; none while a saved filter is applied. */
  scope: '0' as ListedScope | undefined,
  /** They narrow the list only where a saved filter shows. */
  conditions: [] as Condition[],
  /** The columns beside the number, in the agent's order. */
  shown: [] as string[],
  templates: [] as readonly WorkOrderTemplate[],
  formerTemplates: [] as readonly FormerTemplate[],
  /** Counts what was changed elsewhere and may belong to the page that is shown. */
  news: 0,
})

const answers = answersInTurn<Answer>()
export const getInitDataCallback = answers.arrive

async function ask(search: Search, page: number, size: number, total: 0 | 1 = 0) {
  const answer = await answers.after(() =>
    api.send(
      'hostWorkOrder',
      'getInitData',
      { size, page, total, ...search },
      'JSWorkOrder.getInitDataCallback',
    ),
  )
  return Number(answer.code) === 1 ? pageOf(answer) : undefined
}

function pageOf(answer: Answer): FoundPage<WorkOrder> {
  const { statecount, templatelist, formertemplates, workorders, count, size, page } = answer
  noticeUpdate({ wocount: statecount })
  if (templatelist) orderTable.templates = templatelist
  if (formertemplates) orderTable.formerTemplates = formertemplates
  return { rows: workorders ?? [], total: count, page, size }
}

export const list = pagedList<Search, WorkOrder>(ask)

/** The templates come with a page of work orders that asks for them. */
export const readTemplates = (): Promise<unknown> => ask({ scope: '0', search: '' }, 1, 1, 1)

/** What conditions can be about. A deleted template is offered as long as one of them names it. */
export function conditionSubjects(): Subject[] {
  const { conditions, templates, formerTemplates } = orderTable
  const isNamed = ({ id }: FormerTemplate) =>
    conditions.some(({ subject, value }) => subject === 'tmplateid' && value === String(id))
  return allFilterList([...templates, ...formerTemplates.filter(isNamed)])
}

/** The conditions as they travel; an empty text when there is none. */
export function commonScreening(): WorkOrderCondition[] | '' {
  const subjects = conditionSubjects()
  const { conditions } = orderTable
  return conditions.length ? conditions.map((one) => toStored(subjects, one)) : ''
}

const currentView = (): Search => {
  const { scope } = orderTable
  return scope === undefined ? { scope: orderScope.found, search: commonScreening() } : { scope, search: '' }
}

export const getInitData = (page = 1, size = PAGE_SIZE): void => void list.load(currentView(), { page, size })

/** The start of the screen, each time it is opened. */
export function openList(): void {
  Object.assign(orderTable, { scope: '0', conditions: [], shown: columns.read() })
  Object.assign(list, { rows: undefined, page: 1, size: PAGE_SIZE })
  orderFilters.load()
  void list.load(currentView(), { by: (search, page, size) => ask(search, page, size, 1) })
}

export function chooseScope(scope: ListedScope): void {
  Object.assign(orderTable, { scope, conditions: [] })
  orderFilters.applied = undefined
  getInitData()
}

export function applyFilter({ id, value }: FilterEntry<WorkOrderCondition[]>): void {
  orderFilters.applied = id
  Object.assign(orderTable, { scope: undefined, conditions: value.map(fromStored) })
  getInitData()
}

/** Keeps the chosen columns and shows the list with them. */
export function setTableHeader(text: string): boolean {
  const chosen = columns.fieldsIn(text)
  if (!columns.save(chosen)) return false
  orderTable.shown = chosen
  getInitData()
  showDone()
  return true
}

/**
 * A work order was changed, here or elsewhere. One that may belong to this page, or no longer does, brings the list up to
 * date; the open one keeps its row until it is closed.
 */
export function takeChanged(order: WorkOrder): void {
  const rows = list.rows ?? []
  const place = rows.findIndex(({ id }) => id === order.id)
  if (place >= 0) list.rows = rows.with(place, order)
  const mayLeave = place >= 0 && orderTable.scope !== '0'
  const mayCome = place < 0 && (rows.length < list.size || order.id > rows.at(-1)!.id)
  if (mayLeave || mayCome) orderTable.news++
}

/** Takes away the row of a work order that the agent may no longer see. */
export function dropRow(lost: number): void {
  const rows = list.rows?.filter(({ id }) => id !== lost)
  if (rows?.length === list.rows?.length) return
  Object.assign(list, { rows, total: list.total - 1 })
  // The first of the next page moves up.
  orderTable.news++
}

const processed = answersInTurn<{ code: number; failed?: number[] }>()
export const updateWorkOrderProcessedCallback = processed.arrive

export function updateWorkOrderProcessed(chosen: readonly Id[]): void {
  const orders = (list.rows ?? []).filter(({ id }) => chosen.includes(id))
  const question = WorkOrder_MultiLang.getLngStr(orders.length > 1 ? 'string104' : 'string40')
  showConfirm(Main_MultiLang.getLngStr('string13'), question, async () => {
    const { code, failed = [] } = await processed.after(() =>
      api.send(
        'hostWorkOrder',
        'updateWorkOrderProcessed',
        { ids: JSON.stringify(orders.map(({ id }) => id)) },
        'JSWorkOrder.updateWorkOrderProcessedCallback',
      ),
    )
    const left = orders.flatMap(({ id, orderno }) => (failed.includes(id) ? orderno : []))
    if (Number(code) === 1) showDone()
    else showUndone(left)
    // Some of them may be resolved although others could not be.
    getInitData()
  })
}

const EXPORT = 'k20'
export const exporting = shallowReactive({ busy: false })

/** What the view shows; of a saved filter what it holds, whatever the chips have become. */
export function workorderExport(): void {
  const { getLngStr } = WorkOrder_MultiLang
  if (!checkPermissions(EXPORT)) return showErrorTip(getLngStr('string105'))
  const saved = orderFilters.entries.find(({ id }) => id === orderFilters.applied)
  const { scope } = currentView()
  exporting.busy = true
  api.send(
    'hostWorkOrder',
    'workorderExport',
    { scope, search: saved ? JSON.stringify(saved.value) : '' },
    'JSWorkOrder.workorderExportCallback',
  )
}

export function workorderExportCallback(code: number): void {
  exporting.busy = false
  if (code) showFailed()
  else showDone()
}

export function exportError(reason: string): void {
  exporting.busy = false
  if (reason === 'data error') showErrorTip(WorkOrder_MultiLang.getLngStr('string71'))
}
