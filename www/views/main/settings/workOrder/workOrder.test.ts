/*
 * Runs the settings screen's field and template code against a faked transport, without any host.
 * Each test starts an action, reads what went out through `sent`, then plays the host by calling a
 * callback of `JSWOField` or `JSWOTemplate` itself. The modules keep their state between tests, so
 * a test sets the rows it needs before it acts.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { WorkOrderField, WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { Settings_wofield_MultiLang } from '@/www/i18n/main/settings/workorder/wofield'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { fieldList, getFieldList, moveField, newDraft, saveField, type FieldDraft } from './fieldList'
import { JSWOField } from './JSWOField'
import { JSWOTemplate } from './JSWOTemplate'
import { editTemplate, newTemplate, refusalOf, saveDraft } from './templateDraft'
import { arrangeTemplates, templateList } from './templateList'

const send = vi.fn()
/**
 * Gives the payload of the latest request with that name, so a repeated operation is judged by its
 * last call; undefined when none went out.
 */
const sent = (operation: string) => send.mock.calls.findLast(([, name]) => name === operation)?.[2] as unknown

beforeEach(async () => {
  await Settings_wofield_MultiLang.load('cn')
  vi.clearAllMocks()
  // Clearing the mocks doesn't reach this module state, and a toast left from an earlier test
  // could satisfy a later check.
  prompts.toast = undefined
  useTransport({ invoke: vi.fn(), send })
})

const field = (id: number, state: 0 | 1 = 0): WorkOrderField => ({
  id,
  name: `f${id}`,
  label: 'l',
  type: 0,
  extra: '',
  remark: '',
  state,
})

it('shows the fields of the tab that was chosen last, and of the one before when they do not come', async () => {
  // Both requests are out before either is answered. The answers then arrive in the order of
  // asking, and the rows of tab 1 must be what remains.
  const [first, second] = [getFieldList(0), getFieldList(1)]
  JSWOField.getFieldListCallback({ code: 1, list: [field(1)] })
  JSWOField.getFieldListCallback({ code: 1, list: [field(2, 1)] })
  expect(await Promise.all([first, second])).toEqual([true, true])
  const shown = () => [fieldList.state, fieldList.rows.map(({ id }) => id)]
  expect(shown()).toEqual([1, [2]])
  // Tab 0 is asked for again but refused, so the state falls back to 1 and its row 2 is still
  // there.
  const third = getFieldList(0)
  JSWOField.getFieldListCallback({ code: 1001 })
  expect([await third, ...shown()]).toEqual([false, 1, [2]])
})

it('saves a field with its options, and tells what is missing', async () => {
  // Each pair holds what is typed over an empty draft and the field that must be named. The last
  // label is a single space and the refusal is still about the options, so a space counts as a
  // label.
  const refused: [Partial<FieldDraft>, string][] = [
    [{ name: 'a-b' }, 'name'],
    [{ name: '原因', label: 'l' }, 'name'],
    [{ name: 'a' }, 'label'],
    [{ name: 'a', label: ' ', type: 3, options: ['', ''] }, 'option'],
  ]
  for (const [typed, at] of refused)
    expect(await saveField({ ...newDraft(), ...typed })).toMatchObject({ field: at })

  // Empty options are dropped and equal ones merged, while the leading space stays: four entries
  // become `[" x"]`.
  const draft = { ...newDraft(), name: 'a', label: ' ', type: 3 as const, options: ['', ' x', '', ' x'] }
  const saving = saveField(draft)
  expect(sent('addField')).toMatchObject({ extra: '[" x"]' })
  JSWOField.addFieldCallback({ code: 1002, description: 'name error' })
  expect(await saving).toBe(false)
  expect(prompts.toast?.text).toBe('相同key值已存在')
  // The draft still holds its options, but with type 0 they must not be sent.
  void saveField({ ...draft, type: 0 })
  expect(sent('addField')).not.toHaveProperty('extra')
})

it('brings a field back that could not be archived', async () => {
  fieldList.rows = [field(1), field(2)]
  // The row leaves the list on confirmation, before the host has answered.
  moveField(field(1))
  answerQuestion(true)
  expect(fieldList.rows).toHaveLength(1)
  // Forgets earlier requests, so a `getFieldList` found below can only come from the failed
  // change.
  send.mockClear()
  JSWOField.updateFieldByStateCallback({ code: 1001 })
  // The reload follows in a later microtask, hence the waiting.
  await vi.waitFor(() => expect(sent('getFieldList')).toBeDefined())
})

it('keeps the order and the agents of a template, without those who are gone', () => {
  mergeConfig({ OperatorList: [{ id: 1 }, { id: 2 }] as never })
  const draft = newTemplate()
  expect(refusalOf(draft, 0)).toMatchObject({ field: 'name' })
  void saveDraft(draft)
  const { fields, settings } = sent('addTemplate') as WorkOrderTemplate
  expect(settings).toBe('{"mode":"0"}')
  // Joining the keys checks their order too, which `toEqual` on objects would ignore.
  expect(Object.keys((JSON.parse(fields) as object[])[0]!).join()).toBe(
    'name,label,type,kind,required,values',
  )

  // Agent 9 is not in the `OperatorList` above, so "2, 9, 1" must go back as "2, 1", unsorted.
  const stored = { id: 7, name: 't', remark: '', fields, settings: '{"mode":"1","oids":["2","9","1"]}' }
  const edited = editTemplate(stored as WorkOrderTemplate)
  void saveDraft(edited)
  expect(sent('updateTemplate')).toMatchObject({ id: '7', settings: '{"mode":"1","oids":["2","1"]}' })
  // Mode 1 without agents is refused, while mode 0 accepts the same empty list.
  edited.oids = []
  expect(refusalOf(edited, 2)).toBeDefined()
  edited.mode = '0'
  expect(refusalOf(edited, 2)).toBeUndefined()

  const rows = [{ id: 3 }, { id: 1 }, { id: 2 }] as WorkOrderTemplate[]
  void arrangeTemplates(rows)
  expect(sent('updateTemplateBySeq')).toEqual({
    ids: '[{"id":3,"seq":0},{"id":1,"seq":1},{"id":2,"seq":2}]',
  })
  // Checked before the answer below is delivered: the new order shows at once.
  expect(templateList.rows).toBe(rows)
  JSWOTemplate.updateTemplateBySeqCallback({ code: 1 })
})
