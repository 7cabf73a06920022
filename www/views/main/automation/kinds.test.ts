/*
 * Checks how the kinds of automation nodes behave in a real `FlowDrawing`: stored cells are read
 * in, then copied, connected or checked, and the compiled nodes are compared. What matters is that
 * stored data survives, even for types that `automationKinds` doesn't list.
 */
import { beforeAll, expect, it } from 'vitest'
import type { FlowDocument, NodeCell, NodeSettings } from '@/contract/flows/document'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { FlowDrawing } from '@/www/shared/flow/drawing'
import { automationKinds } from './kinds'
import { automationSource } from './source'

beforeAll(() => Automation_MultiLang.load('cn'))

const node = (id: string, type: string, listData: NodeSettings = {}): NodeCell => ({
  id,
  shape: 'custom-html',
  position: { x: 0, y: 0 },
  size: { width: 260, height: 96 },
  data: { id: `${type}-node-template`, title: type, type, listData },
})

const edge = (id: string, cell: string, port: string, to: string) => ({
  id,
  shape: 'edge' as const,
  source: { cell, port },
  target: { cell: to, port: 'left-1' },
})

/**
 * `compiled` compiles anew at each call, so it also sees copies and lines made after the reading.
 */
function open(...cells: FlowDocument['cells']) {
  const drawing = new FlowDrawing(automationKinds())
  drawing.read({ cells })
  return { drawing, compiled: (id: string) => drawing.compiled().find((one) => one.id === id)! }
}

it.each([
  ['assignagent', { operators: '1,2', other: 2 }, 'assignagent-port-key', 'othertarget'],
  ['delaywaiting', { delay: '0:0:5', type: 1 }, 'missDesignatedTime-port-key', 'misstarget'],
])(
  'keeps the second way of a stored %s node, and gives a copy one of its own',
  (type, settings, key, target) => {
    // The stored settings have no `key`, so the line leaves from the port with the fixed key of
    // the type.
    const { drawing, compiled } = open(
      node('stored', type, settings),
      node('end', 'enddialogue'),
      edge('line', 'stored', `custom-ports-hide-${key}`, 'end'),
    )
    // The line leaves by the second way, so its end stands in the data and the ordinary `target`
    // stays null.
    expect(compiled('stored')).toMatchObject({ data: { ...settings, [target]: 'end' }, target: null })

    const copy = drawing.copy(drawing.nodes.get('stored')!)
    // The copy needs a key of its own to tell its port from the original's.
    expect(copy.data.listData?.key).toMatch(new RegExp(`^${key}-copy-6\\d{11}$`))
    // Settings are copied but lines are not, so the second way leads nowhere yet.
    expect(compiled(copy.id).data).toMatchObject({ ...settings, [target]: null })
  },
)

it('asks for the settings of a stored node that has none, and leaves nodes alone that it doesn’t know', () => {
  const { check } = automationSource(async () => '')
  expect(check(open(node('stored', 'assignagent')).drawing)).toMatchObject({
    text: expect.stringContaining('分配客服'),
    node: 'stored',
  })

  const settings = { name: 'Sing', song: 7 }
  const { drawing, compiled } = open(node('new', 'sing', settings), node('end', 'enddialogue'))
  expect(check(drawing)).toBeUndefined()
  drawing.connect('new', '', 'end')
  // The compiled data keeps `song` but not `name`.
  expect(compiled('new')).toEqual({ id: 'new', type: 'sing', data: { song: 7 }, target: 'end' })
})
