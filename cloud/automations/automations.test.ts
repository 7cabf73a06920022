/*
 * Takes one automation through adding, copying, renaming, a change of state and deletion. Each
 * step builds on the names and states that the earlier ones left.
 */
import { expect, it } from 'vitest'
import { startDesk } from '../testing/startDesk'

/**
 * The odd spaces in `flow_info` would be lost if it were parsed and written anew, so they show
 * that the text comes back unchanged.
 */
const drawn = { flow_info: '{"cells":[{ "id":"a" }]}', flow_data: '[{"id":"a"}]' }

it('lists automations by state and name, and copies one under a free name without running it', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const list = async (state: '' | '0' | '1' = '', name = '') =>
    (await call('hostAutomation', 'post getlist', { state, name })).list.map((flow) => flow.name)

  const { model } = await call('hostAutomation', 'post add', { name: ' Greeting ', ...drawn })
  expect(desk.as('leo').last('JSAutoMation.listChanged')).toEqual(['automations'])
  expect(await call('hostAutomation', 'post flow/get', model)).toEqual({ flow_info: drawn.flow_info })

  await call('hostAutomation', 'post copy', model)
  await call('hostAutomation', 'post copy', model)
  // `Greeting` is taken, and then `Greeting 2` as well, so the second copy becomes 3. Both are in
  // state 1, unlike the original.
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
