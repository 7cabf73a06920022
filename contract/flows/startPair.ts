import { areaGroup, edgeLooks, GREEN, GREY, portGroups, type EdgeCell, type NodeCell } from './document'

const START = 'e95be1bc-0215-43cc-b945-8e77aa0711a3'
const TRIGGER = 'be5f9174-13d0-404a-9a5b-dd70600d5967'
const OUTPUT = 'right-start-node-152574b9-2218-4922-8de2-7ac1f242109b'
const INPUT = 'left-1754639885799'

/** The line from the start to the trigger, which no automation can do without. */
export const FIXED_EDGE = 'startAndTrigger-edge-id'

const node = { shape: 'custom-html', view: 'html-view' } as const
const joined = (colour: string) => ({ circle: { stroke: colour, fill: colour } })

interface StartPair {
  start: NodeCell
  trigger: NodeCell
  line: EdgeCell
}

/** What every automation begins with: whom it is for, what sets it off, and the line between them. */
export const startPair = (titles: { start: string; trigger: string }): StartPair => ({
  start: {
    ...node,
    id: START,
    position: { x: 300, y: 40 },
    size: { width: 260, height: 136 },
    zIndex: 10,
    data: { id: 'start-node-template', title: titles.start, type: 'start' },
    ports: {
      groups: { right: portGroups(false, true).right },
      items: [{ group: 'right', id: OUTPUT, args: { x: '100%', y: '25' }, attrs: joined(GREY) }],
    },
  },
  trigger: {
    ...node,
    id: TRIGGER,
    position: { x: 610, y: 100 },
    size: { width: 260, height: 112 },
    zIndex: 2,
    data: { id: 'trigger-node-template', title: titles.trigger, type: 'trigger' },
    ports: {
      groups: { ...portGroups(true, false), 'custom-ports-hide': areaGroup(36, -30) },
      items: [{ group: 'left', id: INPUT, args: { x: '0%', y: '25' }, attrs: joined(GREEN) }],
    },
  },
  line: {
    id: FIXED_EDGE,
    shape: 'edge',
    zIndex: 10000,
    attrs: edgeLooks('#C9CDCD'),
    source: {
      cell: START,
      port: OUTPUT,
      anchor: { name: 'center' },
      connectionPoint: { name: 'boundary', args: { offset: { x: 0, y: 0 } } },
    },
    target: { cell: TRIGGER, port: INPUT },
  },
})
