import type { Assignments } from '@/contract/flows/dialogue/acts'
import type { AskSettings } from '@/contract/flows/dialogue/ask'
import { feedbackTypes } from '@/contract/flows/dialogue/message'
import type { RunningTriggers } from '@/contract/flows/dialogue/secondary'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import { branchOf, isEdge, type FlowDocument } from '@/contract/flows/document'
import { replaceChips } from '@/contract/flows/placeholders'
import { taggedBy } from '@/contract/flows/tags'
import { ownFields } from '@/contract/settings/customers'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import type { Flow } from './flows'

export type Drawn = Pick<Flow, 'flow_info' | 'flow_data'>
type Settings = Record<string, unknown>
type Change = (settings: Settings, type: string) => Settings

/** The text as it was where nothing changes, or can't be read: flows are kept letter for letter. */
function changeJson(text: string, change: (value: unknown) => unknown): string {
  try {
    const before: unknown = JSON.parse(text)
    const after = JSON.stringify(change(before))
    return after === JSON.stringify(before) ? text : after
  } catch {
    return text
  }
}

interface Cell {
  data?: { type: string; listData?: Settings }
}
interface Node {
  type: string
  data?: Settings
}

/** Changes the settings of the nodes, as they were drawn and as they run: the next save brings back what was drawn. */
export const changeNodes = ({ flow_info, flow_data }: Drawn, change: Change): Drawn => ({
  flow_info: changeJson(flow_info, (drawing) => {
    const { cells = [], ...rest } = drawing as { cells?: Cell[] }
    const changed = cells.map((cell) =>
      cell.data?.listData
        ? { ...cell, data: { ...cell.data, listData: change(cell.data.listData, cell.data.type) } }
        : cell,
    )
    return { cells: changed, ...rest }
  }),
  flow_data: changeJson(flow_data, (nodes) =>
    (nodes as Node[]).map((node) => (node.data ? { ...node, data: change(node.data, node.type) } : node)),
  ),
})

function changeFlows(store: Store, change: (flow: Drawn) => Drawn): void {
  const flows = store.statement('SELECT id, flow_info, flow_data FROM flows').all() as Flow[]
  const write = store.statement('UPDATE flows SET flow_info = ?, flow_data = ? WHERE id = ?')
  for (const flow of flows) {
    const { flow_info, flow_data } = change(flow)
    if (flow_info !== flow.flow_info || flow_data !== flow.flow_data) write.run(flow_info, flow_data, flow.id)
  }
}

const inTexts = (value: unknown, change: (text: string) => string): unknown => {
  if (typeof value === 'string') return change(value)
  if (Array.isArray(value)) return value.map((one) => inTexts(one, change))
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, inTexts(one, change)]))
}

/** Asks, says and stores nothing of customer fields that are gone: the next new field gets the key of one. */
export function withoutFields(flow: Drawn, gone: readonly string[]): Drawn {
  if (!gone.some((key) => flow.flow_info.includes(key) || flow.flow_data.includes(key))) return flow
  const isGone = (kind: number | undefined, key = '') => kind !== targetKinds.variable && gone.includes(key)
  const ofField = (type: string, id: string) => type === 'qvt-field' && gone.includes(id)
  const clean = (text: string) =>
    replaceChips(text, (type, id, chip) => (ofField(type, id) ? '' : chip)).replace(
      /#\{(qvt-field),([^}]*)\}/g,
      (whole, type: string, id: string) => (ofField(type, id) ? '' : whole),
    )
  return changeNodes(flow, (settings) => {
    const cleaned = inTexts(settings, clean) as Settings &
      Partial<AskSettings> &
      Assignments &
      RunningTriggers
    const { storagetype, storagefield, assignlist, list } = cleaned
    return {
      ...cleaned,
      ...(isGone(storagetype, storagefield) && { storagefield: '' }),
      ...(assignlist && { assignlist: assignlist.filter((one) => !isGone(one.assigntype, one.field)) }),
      ...(list && {
        list: list.map((one) =>
          isGone(one.type, one.varfield) ? { ...one, varfield: '', varname: '' } : one,
        ),
      }),
    }
  })
}

/** The company's own fields that it doesn't have now. */
export function missingFields(store: Store): string[] {
  const there = readSetting(store, 'customerfields').map(({ field }) => field)
  return ownFields.filter((key) => !there.includes(key))
}

export const dropLostFields = (store: Store, lost: readonly string[]): void =>
  changeFlows(store, (flow) => withoutFields(flow, lost))

/** Takes tags that are gone out of the nodes that set them. */
export function dropLostTags(store: Store): void {
  const isThere = (table: string, id: number) =>
    store.statement(`SELECT 1 FROM ${table} WHERE id = ?`).get(id)
  changeFlows(store, (flow) =>
    changeNodes(flow, (settings, type) => {
      const kind = taggedBy[type]
      const { tags } = settings as { tags?: { id: number }[] }
      return kind && tags
        ? { ...settings, tags: tags.filter(({ id }) => isThere(`${kind}_tags`, id)) }
        : settings
    }),
  )
}

interface Intended {
  id?: number
  name: string
  /** Its branch, as it is drawn. */
  key?: string
}

const INTENTS = `SELECT id, name FROM robot_resources WHERE kind = 'intent'`

/**
 * Calls intents as they are called now. Those that are gone take their branches with them. Below a message they can have
 * names of their own, which stay: only the `former` name of a renamed intent gives way there.
 */
export function withIntents(store: Store, flow: Drawn, former?: { id: number; name: string }): Drawn {
  const intents = store.statement(INTENTS).all() as { id: number; name: string }[]
  const names = new Map(intents.map(({ id, name }) => [id, name]))
  const gone = new Set<string>()
  const there = (list: readonly Intended[]) =>
    list.filter(({ id, key }) => {
      const isThere = names.has(Number(id))
      if (!isThere && key) gone.add(key)
      return isThere
    })
  const named = (one: Intended) => ({ ...one, name: names.get(Number(one.id))! })
  const isFormer = ({ id, name }: Intended) => Number(id) === former?.id && name === former.name
  const changed = changeNodes(flow, (settings, type) => {
    const { list, feedbacks, feedbacktype } = settings as Record<
      'list' | 'feedbacks',
      Intended[] | undefined
    > &
      Pick<Settings, 'feedbacktype'>
    if (type === 'secondary-intent' && list) return { ...settings, list: there(list).map(named) }
    const isIntended = type === 'message' && feedbacktype === feedbackTypes.intents
    if (!isIntended || !feedbacks) return settings
    return { ...settings, feedbacks: there(feedbacks).map((one) => (isFormer(one) ? named(one) : one)) }
  })
  if (!gone.size) return changed
  const flow_info = changeJson(changed.flow_info, (drawing) => {
    const { cells, ...rest } = drawing as FlowDocument
    return { cells: cells.filter((cell) => !isEdge(cell) || !gone.has(branchOf(cell))), ...rest }
  })
  return { ...changed, flow_info }
}

/** Follows in all flows what became of the company's intents. */
export const followIntents = (store: Store, former?: { id: number; name: string }): void =>
  changeFlows(store, (flow) => withIntents(store, flow, former))

const RENAMED = `SELECT former.name AS former, variable.name FROM former_variable_names AS former
  JOIN robot_resources AS variable ON variable.id = former.variableid
  WHERE former.name NOT IN (SELECT name FROM robot_resources WHERE kind = 'variable')`

/** Texts name a variable as it is called, "{&order_no}". Those with a former name go on with the new one. */
export function withVariables(store: Store, flow: Drawn): Drawn {
  const rows = store.statement(RENAMED).all() as { former: string; name: string }[]
  if (!rows.length) return flow
  const names = new Map(rows.map(({ former, name }) => [former, name]))
  const renamed = (text: string) =>
    text.replace(/\{&(\w+)\}/g, (whole, name: string) => (names.has(name) ? `{&${names.get(name)}}` : whole))
  return changeNodes(flow, (settings) => inTexts(settings, renamed) as Settings)
}

/** Follows a variable in all flows, and in those that somebody has open and saves later. */
export function followVariable(store: Store, { id, name }: { id: number; name: string }): void {
  store
    .statement('INSERT OR REPLACE INTO former_variable_names (name, variableid) VALUES (?, ?)')
    .run(name, id)
  changeFlows(store, (flow) => withVariables(store, flow))
}
