import { CARD_WIDTH, edgeCell, portsOf, type NodeCell, type NodeSettings } from '@/contract/flows/document'
import { hasOutput, runningNode, type FlowShape } from '@/contract/flows/shapes'

/** A node of a flow that somebody wrote down instead of drawing it. */
export interface WrittenNode {
  type: string
  settings?: NodeSettings
  /** Names of the nodes that its branches lead to, by their keys; its plain output has the key ''. */
  to?: Readonly<Record<string, string>>
}

/** A whole flow, its nodes by names of its own; it begins with the first. */
export type WrittenFlow = Readonly<Record<string, WrittenNode>>

interface Looks {
  shapes: Readonly<Record<string, FlowShape>>
  titleOf: (type: string) => string
  /** The id of the line from the first node, where designers know it by that. */
  fixedEdge?: string
}

const COLUMN = 340
const GAP = 40
const ROW = 38

/** How many steps lead to each node at most. */
function columnsOf(flow: WrittenFlow): Map<string, number> {
  const columns = new Map(Object.keys(flow).map((name) => [name, 0]))
  // Flows that lead back to an earlier node end here too.
  for (const _ of columns)
    for (const [name, { to = {} }] of Object.entries(flow))
      for (const next of Object.values(to))
        columns.set(next, Math.max(columns.get(next)!, Math.min(columns.get(name)! + 1, columns.size)))
  // Whatever else begins a way stands right before it.
  const isEntered = (name: string) =>
    Object.values(flow).some(({ to = {} }) => Object.values(to).includes(name))
  for (const [name, { to = {} }] of Object.entries(flow).slice(1))
    if (!isEntered(name))
      columns.set(name, Math.min(...Object.values(to).map((next) => columns.get(next)!)) - 1)
  return columns
}

/** About as high as the card will be; the designer measures it when it is there. */
const heightOf = (settings: NodeSettings, branches: number) =>
  48 + (Object.keys(settings).length ? 120 : 30) + branches * ROW

/** The flow as the designer stores it, with cards in columns from the left to the right. */
export function writeFlow(
  flow: WrittenFlow,
  { shapes, titleOf, fixedEdge }: Looks,
): { flow_info: string; flow_data: string } {
  const columns = columnsOf(flow)
  const bottoms: number[] = []
  const entered = new Set(Object.values(flow).flatMap(({ to = {} }) => Object.values(to)))

  const cells = new Map<string, NodeCell>()
  for (const [name, { type, settings = {}, to = {} }] of Object.entries(flow)) {
    const shape = shapes[type]!
    const { template, storedIcon, input } = shape
    const data = {
      id: template,
      title: titleOf(type),
      type,
      ...(storedIcon && { icon: storedIcon }),
      listData: settings,
    }
    const keys = shape.branches?.(data) ?? []
    const height = heightOf(settings, keys.length)
    const column = columns.get(name)!
    const y = bottoms[column] ?? 40
    bottoms[column] = y + height + GAP
    const cell: NodeCell = {
      id: crypto.randomUUID(),
      shape: 'custom-html',
      view: 'html-view',
      position: { x: 60 + column * COLUMN, y },
      size: { width: CARD_WIDTH, height },
      zIndex: 10,
      data,
    }
    // Others know the beginning of a flow by the name of this port.
    const start = { group: 'right', id: `right-start-node-${cell.id}`, args: { x: '100%', y: '25' } }
    const ports = portsOf(type === 'start' ? { ports: { items: [start] } } : cell, {
      hasInput: input,
      hasOutput: hasOutput(shape, data),
      isInputJoined: entered.has(name),
      branches: keys.map((key, place) => ({ key, top: height - 14 - (keys.length - place - 0.5) * ROW })),
      joined: new Set(Object.keys(to)),
      height,
      born: cells.size,
    })
    cells.set(name, { ...cell, ports })
  }

  const edges = Object.entries(flow).flatMap(([name, { to = {} }]) =>
    Object.entries(to).map(([branch, next]) =>
      edgeCell({ cell: cells.get(name)!, born: 0 }, branch, { cell: cells.get(next)!, born: 0 }),
    ),
  )
  if (fixedEdge) edges[0]!.id = fixedEdge

  const running = Object.entries(flow).map(([name, { type, to = {} }]) => {
    const { id, data } = cells.get(name)!
    return runningNode(id, data, shapes[type], (branch) => cells.get(to[branch]!)?.id ?? null)
  })
  return {
    flow_info: JSON.stringify({ cells: [...cells.values(), ...edges] }),
    flow_data: JSON.stringify(running),
  }
}
