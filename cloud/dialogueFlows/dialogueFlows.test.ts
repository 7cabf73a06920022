/*
 * Tests the stored dialogue flows through the calls of the flow pages, as one story: two flows are
 * added, renamed, refused and deleted in turn, and each step builds on the ones before it.
 */
import { expect, it } from 'vitest'
import { startDesk } from '../testing/startDesk'

/**
 * The odd spaces inside the JSON are deliberate: parsing and writing it again would lose them, and
 * the comparison below would fail.
 */
const drawn = { flow_info: '{"cells":[{ "id":"a" }]}', flow_data: '[{"id":"a"}]' }

it('keeps flows letter for letter under names of their own, and tells other windows', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const add = (name: string) => call('hostRobotFlow', 'post flow/add', { name, ...drawn })
  const rename = (id: number, name: string) => call('hostRobotFlow', 'post flow/rename', { id, name })

  const { id } = await add(' Reception ')
  expect(desk.as('leo').last('JSAIRobot.listChanged')).toEqual(['dialogueFlows'])
  // An exact comparison: the name has lost its outer spaces, and `flow_data` isn't part of the
  // reply.
  expect(await call('hostRobotFlow', 'post flow/get', { id })).toEqual({
    id,
    name: 'Reception',
    flow_info: drawn.flow_info,
  })

  const second = await add('Returns')
  await expect(add('Returns')).rejects.toMatchObject({ code: 1016 })
  await expect(rename(second.id, 'Reception')).rejects.toMatchObject({ code: 1016 })
  // Saving a flow under the name it already has must pass, so the search for duplicates has to
  // leave out the flow itself.
  await rename(second.id, 'Returns')

  // A drawing that was never loaded can't be saved over the stored one.
  const empty = { id: second.id, flow_info: '{"cells":[]}', flow_data: '[]' }
  await expect(call('hostRobotFlow', 'post flow/update', empty)).rejects.toThrow()

  await call('hostRobotFlow', 'post flow/del', { id })
  const { list } = await call('hostRobotFlow', 'get flow/list')
  expect(list).toMatchObject([{ id: second.id, name: 'Returns' }])
})
