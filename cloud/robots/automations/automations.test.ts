/*
 * Plays an administrator's window against a freshly started desk and checks what the automation
 * calls store, list and tell others. Mia makes the calls, while Leo is there to show which changes
 * reach the other windows. The first test takes one automation through its life from adding to
 * deleting, and the second follows a tag from a ready-made scene into a saved automation and back
 * into the scenes. Each test starts its own desk, but the steps within a test build on one
 * another.
 */
import { expect, it } from 'vitest'
import type { FlowTemplate } from '@/contract/flows/records'
import { isEdge, type FlowDocument } from '@/contract/flows/document'
import type { NodeTag } from '@/contract/flows/tags'
import { startDesk } from '@/cloud/testing/startDesk'

const drawn = { flow_info: '{"cells":[{ "id":"a" }]}', flow_data: '[{"id":"a"}]' }

it('lists automations by state and name, and copies one under a free name without running it', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const list = async (state: '' | '0' | '1' = '', name = '') =>
    (await call('hostAutomation', 'post getlist', { state, name })).list.map((flow) => flow.name)

  // The blanks around the name are there on purpose: the lists below show it as "Greeting" without
  // them.
  const { model } = await call('hostAutomation', 'post add', { name: ' Greeting ', ...drawn })
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['automations'])
  expect(await call('hostAutomation', 'post flow/get', model)).toMatchObject({ flow_info: drawn.flow_info })

  await call('hostAutomation', 'post copy', model)
  // The first copy took "Greeting 2", so this one has to go on to "Greeting 3". Both are stored
  // with state 1 and the model keeps state 0, which is why the two lists below divide them.
  await call('hostAutomation', 'post copy', model)
  expect(await list('1')).toEqual(['Greeting 3', 'Greeting 2'])
  expect(await list('0')).toEqual(['Greeting'])
  expect(await list('', '3')).toEqual(['Greeting 3'])

  const taken = call('hostAutomation', 'post edit/name', { ...model, name: 'Greeting 2' })
  await expect(taken).rejects.toMatchObject({ code: 1016 })
  await call('hostAutomation', 'post edit/state', { ...model, state: 1 })
  await call('hostAutomation', 'post delete', model)
  await expect(call('hostAutomation', 'post delete', model)).rejects.toThrow()
  expect(await list()).toEqual(['Greeting 3', 'Greeting 2'])
})

// The id of a scene is its place in the list counted from 1, in each language, so index byKeyword
// - 1 finds the same scene in English.
it('hands out scenes in the language of the window, whose tag it makes once one is saved', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const templatesIn = async (lng: string) =>
    JSON.parse(await call('hostAutomation', 'get templet/list', { lng })) as FlowTemplate[]
  const sceneIn = (id: number, lng: string) => call('hostAutomation', 'post templet/get', { id, lng })
  const tagIn = (flow_info: string) =>
    (JSON.parse(flow_info) as FlowDocument).cells.flatMap((cell) =>
      isEdge(cell) ? [] : ((cell.data.listData?.tags as NodeTag[]) ?? []),
    )[0]

  const templates = await templatesIn('cn')
  expect(templates).toHaveLength(15)
  expect([...new Set(templates.map(({ groupname }) => groupname))]).toHaveLength(4)
  const byKeyword = templates.find(({ name }) => name === '关键词打对话标签')!.id
  expect((await templatesIn('en'))[byKeyword - 1]!.name).toBe('Tag conversations by keyword')

  const flow_info = await sceneIn(byKeyword, 'cn')
  const shown = { name: '有意向', color: '#F9C64F' }
  // Id 0 marks a tag that doesn't exist yet. Reading a scene must not make it, so Leo has heard of
  // no new configuration.
  expect(tagIn(flow_info)).toEqual({ ...shown, id: 0 })
  expect(desk.as('leo').last('JSMain.updateJSConfig')).toBeUndefined()

  const tags = [tagIn(flow_info)]
  const values = [{ option: 0, value: '请输入您的关键词' }]
  const flow_data = JSON.stringify([
    { id: 'a', type: 'adddialoguetags', data: { tags } },
    { id: 't', type: 'trigger', data: { triggers: [{ type: 1, rule: 1, values }] } },
  ])
  const { model } = await call('hostAutomation', 'post add', { name: 'Tags', flow_info, flow_data })
  // This sends the drawing with id 0 once more. Leo's last list still holds a single tag, so the
  // second save found the one that the first had made.
  await call('hostAutomation', 'post flow/update', { ...model, flow_info, flow_data })
  const made = tagIn((await call('hostAutomation', 'post flow/get', model)).flow_info)!
  expect(made).toEqual({ ...shown, id: expect.any(Number) })
  expect(desk.as('leo').last('JSMain.updateJSConfig')).toMatchObject([{ SessionTagList: [{ id: made.id }] }])
  const { list } = await call('hostAutomation', 'post getlist', { state: '', name: '' })
  expect(JSON.parse(list[0]!.flow_data)).toMatchObject([{ data: { tags: [made] } }, { type: 'trigger' }])
  // The keyword is still the scene's own placeholder text, which counts as lacking one.
  expect(list[0]).toMatchObject({ lackskeyword: true })
  // Once made, the tag is part of the scene in other languages too, under the name it was saved
  // with.
  expect(tagIn(await sceneIn(byKeyword, 'en'))).toEqual(made)
  expect(await sceneIn(16, 'cn')).toBe('')
})
