/**
 * The drawing of a flow as it is stored: `{ cells }`. The service, other programs and stored templates read it too, so
 * what isn't changed here is written as it was read, whatever else it holds.
 */
export interface FlowDocument {
  cells: Cell[]
}

/** What the editor of a node saved. */
export type NodeSettings = Record<string, unknown>

export interface NodeData {
  /** Name of the kind's card, not of the node. */
  id: string
  title: string
  type: string
  icon?: string
  listData?: NodeSettings
}

export interface StoredPort {
  group: string
  id: string
  args?: Record<string, unknown>
  attrs?: Record<string, unknown>
  markup?: unknown
}

export interface NodeCell {
  id: string
  shape: 'custom-html'
  view?: string
  position: { x: number; y: number }
  size: { width: number; height: number }
  zIndex?: number
  data: NodeData
  ports?: { groups?: Record<string, unknown>; items?: StoredPort[] }
}

export interface EdgeCell {
  id: string
  shape: 'edge'
  zIndex?: number
  attrs?: Record<string, unknown>
  source: { cell: string; port: string; anchor?: unknown; connectionPoint?: unknown }
  target: { cell: string; port: string }
}

export type Cell = NodeCell | EdgeCell

export const isEdge = (cell: Cell): cell is EdgeCell => cell.shape === 'edge'

const HANDLE = 'custom-ports-hide-'
const DOT = 'custom-ports-layout-'

/** The branch that an edge leaves by; empty for the node's plain output. */
export const branchOf = ({ source }: EdgeCell): string =>
  source.port.startsWith(HANDLE) ? source.port.slice(HANDLE.length) : ''

export const GREY = '#878787'
export const GREEN = '#21BA46'
const WHITE = '#fff'

export const CARD_WIDTH = 260
/** Where plain inputs and outputs stand, below the card's top. */
export const PORT_TOP = 25
/** Where the dots of branches stand, from the card's left. */
export const BRANCH_LEFT = 244

const circle = (stroke: string, magnet: boolean) => ({
  circle: { r: 4, magnet, stroke, strokeWidth: 2, fill: WHITE },
})

/** Branches can be drawn on from an area of this width, so far from the card's right edge. */
export const areaGroup = (width: number, x: number) => ({
  position: 'right',
  attrs: { fo: { width, height: 12, x, y: 0, magnet: true } },
  zIndex: 10000,
})

export const portGroups = (hasInput: boolean, hasOutput: boolean) => ({
  right: { position: 'absolute', attrs: circle(hasOutput ? GREY : '', true), zIndex: 100 },
  left: { position: 'absolute', attrs: circle(hasInput ? GREEN : '', true), zIndex: 100 },
  'custom-ports-layout': { position: { name: 'custom-ports-layout', args: {} }, attrs: circle(GREY, false) },
  'custom-ports-hide': areaGroup(46, -34),
})

type Plain = 'left' | 'right'

/** A plain input or output: the one that was stored, or one named by when the node came onto the canvas. */
const plainPort = ({ ports }: Pick<NodeCell, 'ports'>, group: Plain, born: number): StoredPort =>
  ports?.items?.find((port) => port.group === group) ?? {
    group,
    id: `${group}-${born}`,
    args: { x: group === 'left' ? '0%' : '100%', y: String(PORT_TOP) },
  }

const XHTML = 'http://www.w3.org/1999/xhtml'
const full = { width: '100%', height: '100%' }

/** A markup area from which a line can be drawn. */
const areaMarkup = [
  {
    tagName: 'foreignObject',
    selector: 'fo',
    children: [
      {
        ns: XHTML,
        tagName: 'body',
        selector: 'foBody',
        attrs: { xmlns: XHTML },
        style: { ...full, background: 'transparent' },
        children: [{ tagName: 'div', selector: 'foContent', style: full }],
      },
    ],
  },
]

const colouredPort = (port: StoredPort, stroke: string, isJoined: boolean): StoredPort => ({
  ...port,
  attrs: { ...port.attrs, circle: { stroke, fill: isJoined ? stroke : WHITE } },
})

/** What the ports of a node are written from. */
export interface NodeForm {
  hasInput: boolean
  hasOutput: boolean
  isInputJoined: boolean
  /** Its branches in the order of the card, each with the middle of its row. */
  branches: readonly { key: string; top: number }[]
  /** Branches that lead somewhere; '' is the plain output. */
  joined: ReadonlySet<string>
  height: number
  born: number
}

/** The ports of a node as its card shows them; those that were there keep their ids, for edges name them. */
export function portsOf(cell: Pick<NodeCell, 'ports'>, form: NodeForm): NonNullable<NodeCell['ports']> {
  const { branches, height, joined, born } = form
  const share = height / Math.max(branches.length, 1)
  return {
    groups: cell.ports?.groups ?? portGroups(form.hasInput, form.hasOutput),
    items: [
      ...(form.hasOutput ? [colouredPort(plainPort(cell, 'right', born), GREY, joined.has(''))] : []),
      ...(form.hasInput ? [colouredPort(plainPort(cell, 'left', born), GREEN, form.isInputJoined)] : []),
      ...branches.flatMap(({ key, top }, place): StoredPort[] => [
        colouredPort(
          { group: 'custom-ports-layout', id: DOT + key, args: { x: BRANCH_LEFT, y: top } },
          GREY,
          joined.has(key),
        ),
        {
          group: 'custom-ports-hide',
          id: HANDLE + key,
          markup: areaMarkup,
          // The group spreads its ports evenly; this brings each to its row.
          attrs: { fo: { y: top - (place + 0.5) * share - 6 } },
        },
      ]),
    ],
  }
}

interface End {
  cell: NodeCell
  born: number
}

export const edgeLooks = (stroke: string) => ({
  line: { stroke, strokeWidth: 2, targetMarker: { name: 'block', width: 10, height: 8 } },
})

/** The line between two nodes; a branch's begins at its handle. */
export function edgeCell(from: End, branch: string, to: End): EdgeCell {
  return {
    id: crypto.randomUUID(),
    shape: 'edge',
    attrs: edgeLooks('#C3C8CC'),
    zIndex: 10000,
    source: {
      cell: from.cell.id,
      port: branch ? HANDLE + branch : plainPort(from.cell, 'right', from.born).id,
      anchor: { name: 'center' },
      connectionPoint: branch ? { name: 'anchor' } : { name: 'boundary', args: { offset: { x: 0, y: 0 } } },
    },
    target: { cell: to.cell.id, port: plainPort(to.cell, 'left', to.born).id },
  }
}
