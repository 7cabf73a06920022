/*
 * Tests fields, templates and the turn of agents against a started desk, mostly through the calls
 * a client makes. Results are read back through the lists, or with the functions of `templates`
 * directly. Steps within a test build on each other: ids, places and turns come from the calls
 * before.
 */
import { expect, it } from 'vitest'
import type { TemplateInput } from '@/contract/workOrderTemplates'
import { startDesk } from '@/cloud/testing/startDesk'
import { formerTemplates, nextInTurn, readTemplates } from './templates'

/**
 * Cast to `never` so that tests can also send what the types would forbid.
 */
const field = (name: string, more: object = {}) =>
  ({ name, label: name, type: 0, remark: '', state: '0', ...more }) as never
const formField = (name: string) => ({ name, label: name, type: 0, kind: 0, required: 1, values: '' })
const template = (name: string, fields = ['tmplateid', 'description'], settings: object = { mode: '0' }) =>
  ({
    name,
    remark: '',
    fields: JSON.stringify(fields.map(formField)),
    settings: JSON.stringify(settings),
  }) satisfies TemplateInput as never

it('keeps fields under a key that stays theirs, in use or archived', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const list = async (state: 0 | 1) => (await mia.call('hostWorkOrder', 'getFieldList', { state })).list
  const add = (...args: [string, object?]) => mia.call('hostWorkOrder', 'addField', field(...args))

  await add('reason', { type: 3, extra: '["late","lost"]' })
  // This type has no options, so the "x" sent along must be gone when the archive is read below.
  await add('old', { state: '1', extra: '["x"]' })
  // A system field and an archived one both block their name. The last three are refused without a
  // description to expect: a malformed key, and options that are missing or empty.
  const refused: [string, object, string | undefined][] = [
    ['priority', {}, 'name error'],
    ['old', {}, 'name error'],
    ['a-b', {}, undefined],
    ['none', { type: 4 }, undefined],
    ['none', { type: 4, extra: '[]' }, undefined],
  ]
  for (const [name, more, description] of refused)
    await expect(add(name, more), name).rejects.toMatchObject({ details: description ? { description } : {} })

  const [reason] = await list(0)
  expect([reason, await list(1)]).toMatchObject([{ extra: '["late","lost"]' }, [{ name: 'old', extra: '' }]])
  // Sends another name each time; the list read afterwards still has "reason", which shows that
  // the key stays.
  const edit = (more: object) =>
    mia.call('hostWorkOrder', 'updateField', field('other', { id: String(reason!.id), type: 3, ...more }))
  await edit({ label: 'Reason', extra: '["late"]' })
  // The stored type needs options and none are sent, so naming a type without options does not
  // help.
  await expect(edit({ type: 0 })).rejects.toThrow()
  await mia.call('hostWorkOrder', 'updateFieldByState', { id: reason!.id, state: 1 })
  expect(await list(1)).toMatchObject([{ name: 'reason', label: 'Reason', type: 3, extra: '["late"]' }, {}])

  // "reason" is archived by now, so f0 to f49 fill the fifty places exactly. One more is refused,
  // be it new or back from the archive.
  for (let place = 0; place < 50; place++) await add(`f${place}`)
  const beyond = [add('f50'), mia.call('hostWorkOrder', 'updateFieldByState', { id: reason!.id, state: 0 })]
  for (const call of beyond)
    await expect(call).rejects.toMatchObject({ details: { description: 'count error' } })
})

it('keeps templates in their order, with who made and changed them', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { mia, leo } = { mia: desk.as('mia'), leo: desk.as('leo') }
  const names = () => readTemplates(desk.office).map(({ name }) => name)
  for (const name of ['a', 'b', 'c']) await mia.call('hostWorkOrder', 'addTemplate', template(name))
  const ids = readTemplates(desk.office).map(({ id }) => id)
  // Puts c at 0, a at 1 and b at 2; d, added afterwards, must come last.
  const places = [ids[2], ids[0], ids[1]].map((id, seq) => ({ id, seq }))
  await mia.call('hostWorkOrder', 'updateTemplateBySeq', { ids: JSON.stringify(places) as never })
  await mia.call('hostWorkOrder', 'addTemplate', template('d'))
  expect(names()).toEqual(['c', 'a', 'b', 'd'])

  // Passes five minutes, so that the time of the change can be told from that of the making.
  desk.clock.pass(5)
  const changed = { ...(template('c2') as object), id: String(ids[2]) } as never
  // Somebody other than the maker changes it, so `creator` and `updateby` have to differ.
  await leo.call('hostWorkOrder', 'updateTemplate', changed)
  await mia.call('hostWorkOrder', 'deleteTemplate', { id: ids[0]! })
  expect(names()).toEqual(['c2', 'b', 'd'])
  // The name outlives the template, for work orders made from it.
  expect(formerTemplates(desk.office)).toEqual([{ id: ids[0], name: 'a' }])
  const { creator, createtime, updateby, updatetime } = readTemplates(desk.office)[0]!
  expect([creator, updateby, updatetime - createtime]).toEqual([mia.id, leo.id, 5 * 60_000])

  // One lacks the description, the other has it twice; the third, below, shares work out in turn
  // but names no agents.
  const broken = [template('e', ['tmplateid']), template('e', ['tmplateid', 'description', 'description'])]
  const nobody = template('e', undefined, { mode: '1', oids: [] })
  for (const wrong of [...broken, nobody])
    await expect(mia.call('hostWorkOrder', 'addTemplate', wrong)).rejects.toThrow('param_error')
})

it('names the agents of a template in turn, and goes on behind one who has gone', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo', 'ann'] })
  const { store } = desk.office
  const ids = desk.agents.map(({ id }) => id)
  // Reversed on purpose: the turn has to follow the order of the list, not that of the ids.
  const settings = { mode: 1, oids: ids.map(String).toReversed() }
  await desk.as('mia').call('hostWorkOrder', 'addTemplate', template('a', undefined, settings))
  await desk.as('mia').call('hostWorkOrder', 'addTemplate', template('b'))
  const [inTurn, nobody] = readTemplates(desk.office)
  const next = () => nextInTurn(store, inTurn!.id)
  // Five calls for three agents show the turn starting over after the last.
  expect([next(), next(), next(), next(), next()]).toEqual([ids[2], ids[1], ids[0], ids[2], ids[1]])
  // This agent had the latest turn. The next still goes to the one behind them in the list,
  // ids[0], and then round to ids[2], instead of starting anew. A template with mode 0 names
  // nobody, hence the 0.
  store.run(store.query.updateTable('agents').set({ deleted: 1 }).where('id', '=', ids[1]!))
  expect([next(), next(), nextInTurn(store, nobody!.id)]).toEqual([ids[0], ids[2], 0])
})
