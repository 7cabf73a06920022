/*
 * Keeps the list of work-order fields on show and reads, saves and archives them through the host.
 * A request goes out with `api.send` and names a callback; the answer comes in through that
 * callback and resolves the matching `after`. Reads, saves and moves each wait on their own
 * channel. `fieldList` is what the page shows, while `asked` and `shown` keep it consistent when
 * the state is switched faster than answers arrive.
 */
import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import { hasOptions, type SettingRefusal, type WorkOrderField } from '@/contract/workOrderTemplates'
import { Settings_wofield_MultiLang } from '@/www/i18n/main/settings/workorder/wofield'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { showConfirm, showDone, showErrorTip, showFailed, showLoadFailed } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Settings_wofield_MultiLang

export type FieldState = WorkOrderField['state']
export type FieldDraft = Pick<WorkOrderField, 'id' | 'name' | 'label' | 'type' | 'remark'> & {
  options: string[]
}
type Answer = { code: number } & Partial<SettingRefusal>

/** The fields in use or the archived ones. */
export const fieldList = shallowReactive({
  state: 0 as FieldState,
  rows: [] as readonly WorkOrderField[],
})

const listed = answersInTurn<CodeAndFields<{ list?: WorkOrderField[] }>>()
const saved = answersInTurn<Answer>()
const moved = answersInTurn<Answer>()
export const getFieldListCallback = listed.arrive
/**
 * Adding and updating end in the same channel, so `saveField` awaits one answer whichever request
 * it sent.
 */
export const addFieldCallback = saved.arrive
export const updateFieldCallback = saved.arrive
export const updateFieldByStateCallback = moved.arrive

const ask = (state: FieldState) =>
  listed.after(() => api.send('hostWorkOrder', 'getFieldList', { state }, 'JSWOField.getFieldListCallback'))

/** A field, archived or not. */
export async function findField(id: number) {
  // An id doesn't tell whether the field is archived, so both states are asked for. If either
  // answer fails, `undefined` is passed on instead of half the fields, so that a failed load isn't
  // mistaken for a field that is missing.
  const answers = await Promise.all([ask(0), ask(1)])
  const isWhole = answers.every(({ code }) => code === 1)
  return storedIn(isWhole ? answers.flatMap(({ list = [] }) => list) : undefined, (field) => field.id === id)
}

/**
 * `asked` numbers the requests for the list; `shown` is the state that the present rows belong to.
 */
let asked = 0
let shown: FieldState = 0

/** Shows the fields of a state; false where they couldn't be loaded, and the list stays as it was. */
export async function getFieldList(state: FieldState): Promise<boolean> {
  const number = ++asked
  // Set before the answer is there, so the switch shows at once; it is taken back below if the
  // load fails.
  fieldList.state = state
  const { code, list = [] } = await ask(state)
  // A later request has taken over, so this answer must touch neither rows nor state. With state 1
  // asked for and then 0, the answer for 1 is dropped here. It counts as true because there is no
  // failure to tell of.
  if (number !== asked) return true
  if (code === 1) fieldList.rows = list
  // After a failure the state returns to that of the rows still on show: with 0 shown and 1
  // failing, it goes back to 0.
  shown = code === 1 ? state : shown
  fieldList.state = shown
  return code === 1
}

export async function showFields(state: FieldState): Promise<void> {
  if (!(await getFieldList(state))) showLoadFailed()
}

export const newDraft = (): FieldDraft => ({ id: 0, name: '', label: '', type: 0, remark: '', options: [] })

/**
 * `extra` is parsed only for types with options; for the others it needn't hold JSON.
 */
export const draftOf = ({ id, name, label, type, remark, extra }: WorkOrderField): FieldDraft => ({
  id,
  name,
  label,
  type,
  remark,
  options: hasOptions(type) ? (JSON.parse(extra) as string[]) : [],
})

const refusals = { 'count error': 'wofield_25', 'name error': 'wofield_26' } as const

function tellRefusal(description: Answer['description']): void {
  if (description) showErrorTip(getLngStr(refusals[description]))
  else showFailed()
}

/** Adds the field where it is shown, or changes a known one. */
export async function saveField(draft: FieldDraft): Promise<boolean | Refusal> {
  const { id, name, label, type, remark } = draft
  // Drops empty options and repeated ones, keeping the first of each: 'a', '', 'b', 'a' becomes
  // 'a', 'b'.
  const options = [...new Set(draft.options.filter(Boolean))]
  if (!/^[A-Za-z0-9_]+$/.test(name)) return { field: 'name', text: getLngStr('wofield_7') }
  if (!label) return { field: 'label', text: getLngStr('wofield_23') }
  if (hasOptions(type) && !options.length) return { field: 'option', text: getLngStr('wofield_24') }

  const extra = hasOptions(type) ? { extra: JSON.stringify(options) } : {}
  // The state is that of the list on show, so a field added while the archived ones show is sent
  // as archived.
  const field = { ...extra, remark, name, label, type, state: String(fieldList.state) }
  const { code, description } = await saved.after(() => {
    if (id)
      api.send('hostWorkOrder', 'updateField', { ...field, id: String(id) }, 'JSWOField.updateFieldCallback')
    else api.send('hostWorkOrder', 'addField', field, 'JSWOField.addFieldCallback')
  })
  if (code !== 1) {
    tellRefusal(description)
    return false
  }
  showDone()
  // Not awaited: the save has succeeded already, and a failing reload tells of itself.
  void showFields(fieldList.state)
  return true
}

/** Archives a field, or takes it into use again. */
export function moveField({ id, state: from }: WorkOrderField): void {
  const state = from === 0 ? 1 : 0
  showConfirm('', getLngStr(from === 0 ? 'wofield_21' : 'wofield_22'), async () => {
    // The row goes before the host has answered. `fieldList` is only shallowly reactive, so `rows`
    // has to be replaced, not changed in place.
    fieldList.rows = fieldList.rows.filter((field) => field.id !== id)
    const { code, description } = await moved.after(() =>
      api.send('hostWorkOrder', 'updateFieldByState', { id, state }, 'JSWOField.updateFieldByStateCallback'),
    )
    if (code === 1) return showDone()
    tellRefusal(description)
    // Fetches the list anew, since the row taken out above is still in its old state.
    // `getFieldList` is used instead of `showFields` so that a second message doesn't follow the
    // refusal.
    void getFieldList(fieldList.state)
  })
}
