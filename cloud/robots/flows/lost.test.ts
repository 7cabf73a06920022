/*
 * Checks that stored flows keep up when something they name is deleted or renamed: customer
 * fields, tags, intents and variables. Each test writes a drawing, adds it through the desk's
 * calls, changes the thing named and then reads the row straight from the store. Two of them also
 * save the former drawing once more, as a window left open would, because a save has to bring the
 * drawing up to date as well. Both flow_info and flow_data are looked at, since the names stand in
 * each.
 */
import { expect, it } from 'vitest'
import { settingRecord, settings, type SettingValue } from '@/contract/settings'
import { chipMarkup } from '@/contract/flows/chipMarkup'
import { ask, onIntents, say, start } from '../dialogueFlows/nodes'
import { writeDialogue } from '../dialogueFlows/write'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'

type Fields = SettingValue<'customerfields'>

/**
 * Borrows the remaining properties from the first preset field, so that only what the test is
 * about has to be given.
 */
const own = (field: string, name: string): Fields[number] => ({
  ...settings.customerfields.preset[0]!,
  field,
  name,
  type: 1,
})
/**
 * Saves the complete list, presets first. A field that an earlier call gave and this one leaves
 * out is thereby deleted, and one with the same key but another name is renamed.
 */
const setFields = (agent: TestAgent, ...fields: Fields) =>
  agent.call(
    'hostSettings',
    'saveSettingWith',
    settingRecord('customerfields', [...settings.customerfields.preset, ...fields]),
  )

it('forgets a deleted customer field and deleted tags in flows and AI employees, whatever is saved later', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const mia = desk.as('mia')
  const { store } = desk.office
  const { query } = store
  await setFields(mia, own('field1', 'Budget'), own('field2', 'Colour'))
  const pid = store.run(query.insertInto('session_tag_groups').values({ name: 'g', seq: 1 })).id
  // Both tags are in one group and differ only in name, so what disappears later can only be due
  // to the deletion.
  const [kept, gone] = ['kept', 'gone'].map((name) => ({
    name,
    color: '#fff',
    id: store.run(query.insertInto('session_tags').values({ name, op: '#fff', pid, seq: 1 })).id,
  }))

  const chip = (id: string) => chipMarkup({ type: 'qvt-field', id, name: id })
  // The value always carries the chip of field1, so the assignment to field2 has to stay while the
  // chip inside its text goes.
  const assigned = (field: string) => ({ assigntype: 0, name: field, field, value: `so ${chip('field1')}` })
  const drawn = writeDialogue(
    {
      start: start('budget'),
      budget: ask('How much?', { storagefield: 'field1', next: 'colour' }),
      colour: ask('Which colour?', { storagefield: 'field2', next: 'tell' }),
      tell: say(`For ${chip('field1')} in ${chip('field2')}.`, 'assign'),
      assign: {
        type: 'assign',
        settings: { assignlist: [assigned('field1'), assigned('field2')] },
        to: { '': 'tag' },
      },
      tag: { type: 'dialogue-label', settings: { tags: [gone, kept] } },
    },
    'en',
  )
  const { id } = await mia.call('hostRobotFlow', 'post flow/add', { name: 'Prices', ...drawn })
  // Only the first of these is a field of the company's own; the second has to outlast its
  // deletion.
  const asked = [
    { name: 'field1', label: 'Budget' },
    { name: 'phone', label: 'Phone' },
  ]
  saveSetting(store, 'skills_config', { transfer: {}, cluepush: { fields: asked }, autoask: {} }, 1)
  const stored = () => {
    const flow = store.first(query.selectFrom('flows').selectAll().where('id', '=', id))!
    return { flow_info: flow.flow_info, flow_data: flow.flow_data }
  }
  // Everything named still exists, so bringing the drawing up to date on adding must not alter a
  // letter.
  expect(stored()).toEqual(drawn)

  // The same key with a new name is a rename: the label in the settings follows and the entry
  // keeps its place.
  await setFields(mia, own('field1', 'Price'), own('field2', 'Colour'))
  const leads = () => readSetting(store, 'skills_config', 1).cluepush.fields
  expect(leads()).toEqual([{ name: 'field1', label: 'Price' }, asked[1]])

  // Leaving field1 out deletes it.
  await setFields(mia, own('field2', 'Colour'))
  await mia.call('hostDialogueLables', 'sesstionTagsSetApi', {
    method: 'tags/delete',
    param: { id: gone!.id },
  })
  // The stored texts are spread last and win over the drawn ones, so this saves what is already
  // there and shows that an ordinary save brings nothing back.
  await mia.call('hostRobotFlow', 'post flow/update', { id, ...drawn, ...stored() })
  for (const text of Object.values(stored())) {
    expect(text).not.toContain('field1')
    // With its quotes, the name is looked for as a whole JSON text and not as a part of other
    // words.
    expect(text).not.toContain('"gone"')
    for (const there of ['field2', '"kept"', 'How much?']) expect(text).toContain(there)
  }
  expect(leads()).toEqual(asked.slice(1))

  // Another window still shows the former drawing.
  await mia.call('hostRobotFlow', 'post flow/update', { id, ...drawn })
  // The key field1 exists again, for something else. Had the late save kept the old references,
  // they would now point at the birthday.
  await setFields(mia, own('field2', 'Colour'), own('field1', 'Birthday'))
  expect(stored().flow_info + stored().flow_data).not.toContain('field1')
})

it('calls intents in flows as they are called now unless they have names of their own, and takes deleted ones out with their branches', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const { store } = desk.office
  const { call } = desk.as('mia')
  const intent = (name: string) => ({ name, words: JSON.stringify([name]), questions: '[]' })
  // Added in this order on a new desk, they get the ids 1 and 2 that the drawing and the later
  // calls use.
  for (const name of ['return', 'repair']) await call('hostRobot', 'post intent/add', intent(name) as never)
  // Both buttons mean intent 1. The first is called like the intent and has to follow its new
  // name, the second has a name of its own and keeps it.
  const below = ['return', 'Send it back'].map((name, place) => ({ key: `fb-${place}`, name, id: 1 }))
  const hello = say('Hello!')
  const drawn = writeDialogue(
    {
      start: start('hello'),
      hello: { ...hello, settings: { ...hello.settings, feedbacks: below, feedbacktype: 2 } },
      why: say('Why?'),
      wants: onIntents([
        [{ id: 1, name: 'return' }, 'why'],
        [{ id: 2, name: 'repair' }, 'why'],
      ]),
    },
    'en',
  )
  await call('hostRobotFlow', 'post flow/add', { name: 'Wishes', ...drawn })
  const stored = () => {
    // Needs no condition, as the test adds a single flow.
    const { flow_info, flow_data } = store.first(store.query.selectFrom('flows').selectAll())!
    const edges = (JSON.parse(flow_info) as { cells: { shape: string }[] }).cells.filter(
      ({ shape }) => shape === 'edge',
    )
    return { text: flow_info + flow_data, edges: edges.length }
  }
  const before = stored()
  expect(before.text).toContain('"Send it back"')
  await call('hostRobot', 'post intent/update', { id: 1, ...intent('exchange') } as never)
  await call('hostRobot', 'post intent/del', { id: 2 } as never)
  const after = stored()
  for (const name of ['"exchange"', '"Send it back"']) expect(after.text).toContain(name)
  expect(after.text).not.toMatch(/"(?:return|repair)"/)
  // Both intents lead to the same node. Only the line of the deleted one goes; the other still
  // leads there.
  expect(after.edges).toBe(before.edges - 1)
})

it('calls a renamed variable by its new name where texts of flows name it', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const { store } = desk.office
  const { call } = desk.as('mia')
  // One name begins with the other, so a rename that replaced bare text would also spoil
  // {&order_day}.
  for (const name of ['order', 'order_day']) await call('hostRobot', 'post var/add', { name, remark: '' })
  const [order] = await call('hostRobot', 'post var/page')
  const drawn = writeDialogue(
    { start: start('tell'), tell: say('Order {&order} comes on {&order_day}.') },
    'en',
  )
  const { id } = await call('hostRobotFlow', 'post flow/add', { name: 'Orders', ...drawn })
  const told = () => {
    const { flow_info, flow_data } = store.first(store.query.selectFrom('flows').selectAll())!
    // Takes the sentence from each of the two texts; if one lacked it, exec would give null and
    // the test would fail here.
    return [flow_info, flow_data].map((text) => /Order \S+ comes on \S+\./.exec(text)![0])
  }
  const rename = (name: string) => call('hostRobot', 'post var/update', { ...order!, name })
  // Once for flow_info and once for flow_data.
  const renamed = Array.from({ length: 2 }, () => 'Order {&order_no} comes on {&order_day}.')
  // Two renames in a row leave the former drawing two names behind: order became order_id, then
  // order_no.
  for (const name of ['order_id', 'order_no']) await rename(name)
  expect(told()).toEqual(renamed)
  // Another window still shows the former drawing.
  await call('hostRobotFlow', 'post flow/update', { id, ...drawn })
  // The late save said {&order}, a name that no variable has any more, and still ends at the
  // present one.
  expect(told()).toEqual(renamed)
  // Saving the old drawing has left the variable itself alone; apart from its name it is as it was
  // listed at first.
  expect(await call('hostRobot', 'post var/page')).toContainEqual({ ...order!, name: 'order_no' })
})
