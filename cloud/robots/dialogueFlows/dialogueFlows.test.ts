/*
 * Plays the hostRobotFlow calls on a desk that each test starts for itself. The first test takes
 * two flows through adding, reading, renaming, a refused empty save and deletion, with a second
 * agent's window listening. The second runs once per program language: it fetches the templates,
 * rebuilds running nodes from the drawn cells and edges, and lets each flow answer a visitor's
 * first words.
 */
import { expect, it } from 'vitest'
import type { FlowTemplate } from '@/contract/flows/records'
import { programLanguages } from '@/contract/programLanguages'
import { flowShapes, type FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { branchOf, isEdge, type FlowDocument } from '@/contract/flows/document'
import { runningNode, type FlowShape } from '@/contract/flows/shapes'
import { followFlow } from '@/cloud/testing/followFlow'
import type { FlowNode } from '../answering/flow/flowNodes'
import { newFlowMemory } from '../answering/flow/flowTurn'
import { startDesk } from '@/cloud/testing/startDesk'

const drawn = { flow_info: '{"cells":[{ "id":"a" }]}', flow_data: '[{"id":"a"}]' }

it('keeps flows letter for letter under names of their own, and tells other windows', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const add = (name: string) => call('hostRobotFlow', 'post flow/add', { name, ...drawn })
  const rename = (id: number, name: string) => call('hostRobotFlow', 'post flow/rename', { id, name })

  const { id } = await add(' Reception ')
  // The last notice is the one expected: a change tells of robots first and of dialogueFlows after
  // it, so swapping the two would break this.
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['dialogueFlows'])
  expect(await call('hostRobotFlow', 'post flow/get', { id })).toEqual({
    id,
    name: 'Reception',
    flow_info: drawn.flow_info,
    updatetime: expect.any(String) as string,
  })

  const second = await add('Returns')
  await expect(add('Returns')).rejects.toMatchObject({ code: 1016 })
  await expect(rename(second.id, 'Reception')).rejects.toMatchObject({ code: 1016 })
  // A flow may be given the name it already has, since its own id is left out when taken names are
  // looked up.
  await rename(second.id, 'Returns')

  // A drawing that was never loaded can't be saved over the stored one.
  const empty = { id: second.id, flow_info: '{"cells":[]}', flow_data: '[]' }
  await expect(call('hostRobotFlow', 'post flow/update', empty)).rejects.toThrow()

  await call('hostRobotFlow', 'post flow/del', { id })
  const { list } = await call('hostRobotFlow', 'get flow/list')
  expect(list).toMatchObject([{ id: second.id, name: 'Returns' }])
})

it.each(Object.keys(programLanguages))('offers templates in %s that talk as they are', async (lng) => {
  const { call } = (await startDesk({ agents: ['mia'] })).as('mia')
  const templates = JSON.parse(await call('hostRobotFlow', 'get templet/list', { lng })) as FlowTemplate[]
  expect(templates.length).toBeGreaterThan(3)
  for (const { id, name } of templates) {
    const { cells } = JSON.parse(await call('hostRobotFlow', 'post templet/get', { id, lng })) as FlowDocument
    const edges = cells.filter(isEdge)
    const nodes = cells.flatMap((cell) => {
      if (isEdge(cell)) return []
      const shape: FlowShape = flowShapes[cell.data.type as FlowNodeType]
      // An edge belongs to a branch when it starts at this cell and branchOf names that branch;
      // without such an edge the branch ends in null.
      const targetOf = (branch: string) =>
        edges.find((edge) => edge.source.cell === cell.id && branchOf(edge) === branch)?.target.cell ?? null
      // A line whose port is misspelt would lead nowhere on the canvas.
      for (const branch of shape.branches?.(cell.data) ?? []) expect(targetOf(branch), name).toBeTruthy()
      return [runningNode(cell.id, cell.data, shape, targetOf) as FlowNode]
    })
    // Surroundings in which nothing is known: no intent or entity is heard and no variable exists,
    // so a template has to greet by its own drawing alone.
    const around = {
      now: new Date(),
      visitor: {},
      fields: {},
      intentsIn: () => [],
      entityIn: () => undefined,
      heldIn: (_: string, text: string) => text,
      variableNamed: () => undefined,
    }
    expect(followFlow(nodes, newFlowMemory(), 'hi', around)?.replies, name).toHaveLength(1)
  }
  // Ids are places in the list, so one past its end gives an empty text instead of an error.
  expect(await call('hostRobotFlow', 'post templet/get', { id: 99, lng })).toBe('')
})
