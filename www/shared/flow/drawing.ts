import { shallowReactive } from 'vue'
import {
  branchOf,
  CARD_WIDTH,
  edgeCell,
  isEdge,
  portsOf,
  PORT_TOP,
  type Cell,
  type EdgeCell,
  type FlowDocument,
  type NodeCell,
  type NodeData,
  type NodeSettings,
} from '@/contract/flows/document'
import { UNSET_BRANCH } from '@/contract/flows/branches'
import { hasOutput, runningNode, type RunningNode } from '@/contract/flows/shapes'
import type { FlowKind, FlowKinds } from './kinds'

export interface FlowNode {
  readonly id: string
  x: number
  y: number
  data: NodeData
  /** Measured on the card. */
  height: number
  /** The middle of each branch's row, below the card's top. */
  readonly rows: Map<string, number>
  readonly cell: NodeCell
  /** When it came onto the canvas; names its ports. */
  readonly born: number
  /** Written anew instead of as it was read. */
  touched: boolean
}

export interface FlowEdge {
  readonly id: string
  readonly from: string
  /** The branch it leaves by, '' for the plain output. */
  readonly branch: string
  readonly to: string
  readonly cell: EdgeCell
}

/** What can be done with stored nodes that the designer doesn't know: they keep their branches and settings. */
const unknownKind = {
  input: true,
  output: true,
  acts: ['copy', 'delete'],
} as const satisfies Partial<FlowKind>

/** Room for the lines between a card and a new one beside, above or below it. */
const GAP = { x: 60, y: 36 }

/** As high as the highest card of a node that nobody has set up. */
export const NEW_HEIGHT = 160

interface Place {
  x: number
  y: number
}

const portKey = (node: string, branch: string) => `${node} ${branch}`
const copyOf = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T

/**
 * An open flow: what stands on the canvas and how it may change. Colours, ports and places of branches follow from nodes
 * and edges, so none of them can come apart.
 */
export class FlowDrawing {
  readonly nodes = shallowReactive(new Map<string, FlowNode>())
  readonly edges = shallowReactive(new Map<string, FlowEdge>())
  /** The same by where they begin, and how many end at each node: each dot asks, in drawings of hundreds. */
  private readonly leaving = shallowReactive(new Map<string, FlowEdge>())
  private readonly entering = shallowReactive(new Map<string, number>())
  /** Stored flows keep the order of their cells; what is new stands behind. */
  private order = new Map<string, number>()
  /** Stored lines that nothing follows; they stay in the flow as they are. */
  private strays: EdgeCell[] = []
  private saved = ''

  constructor(
    readonly kinds: FlowKinds,
    /** An edge with this id belongs to the flow and can't be taken away. */
    readonly fixedEdge = '',
  ) {}

  /** Puts a stored flow on the canvas. */
  read(flow: FlowDocument): void {
    this.nodes.clear()
    this.draw(flow)
    this.saved = this.write()
  }

  /** The same for a flow that is still to be stored, with what was changed on the canvas. */
  draw({ cells }: FlowDocument): void {
    const touched = new Set([...this.nodes.values()].filter((node) => node.touched).map(({ id }) => id))
    for (const one of [this.nodes, this.edges, this.leaving, this.entering]) one.clear()
    for (const cell of cells) if (!isEdge(cell)) this.nodes.set(cell.id, this.nodeOf(cell))
    for (const node of this.nodes.values()) node.touched = touched.has(node.id)
    this.strays = cells.filter(isEdge).filter((cell) => !this.addEdge(cell))
    this.order = new Map(cells.map(({ id }, place) => [id, place]))
  }

  write(): string {
    const cells: Cell[] = [
      ...[...this.nodes.values()].map((node) => (node.touched ? this.cellOf(node) : node.cell)),
      ...[...this.edges.values()].map(({ cell }) => cell),
      ...this.strays,
    ]
    const placeOf = ({ id }: Cell) => this.order.get(id) ?? Infinity
    return JSON.stringify({
      cells: cells
        .map((cell, place) => ({ cell, place }))
        .toSorted((a, b) => placeOf(a.cell) - placeOf(b.cell) || a.place - b.place)
        .map(({ cell }) => cell),
    })
  }

  get isChanged(): boolean {
    return this.write() !== this.saved
  }

  /** What was written then is stored now; changes since count as new. */
  keep(written: string): void {
    this.saved = written
  }

  /** The nodes as the service runs them. */
  compiled(): RunningNode[] {
    const inOrder = (JSON.parse(this.write()) as FlowDocument).cells.filter((cell) => !isEdge(cell))
    return inOrder.map(({ id }) => {
      const { data } = this.nodes.get(id)!
      return runningNode(id, data, this.kinds[data.type], (branch) => this.edgeFrom(id, branch)?.to ?? null)
    })
  }

  edgeFrom(id: string, branch = ''): FlowEdge | undefined {
    return this.leaving.get(portKey(id, branch))
  }

  isJoined(id: string): boolean {
    return !!this.entering.get(id)
  }

  has(type: string): boolean {
    for (const { data } of this.nodes.values()) if (data.type === type) return true
    return false
  }

  kindOf({ type }: NodeData): Partial<FlowKind> & Pick<FlowKind, 'input' | 'output' | 'acts'> {
    return this.kinds[type] ?? unknownKind
  }

  branchesOf(data: NodeData): string[] {
    return this.kinds[data.type]?.branches?.(data) ?? []
  }

  add(type: string, position: { x: number; y: number }): FlowNode {
    const kind = this.kinds[type]!
    const data: NodeData = {
      id: kind.template,
      title: kind.title,
      type,
      ...(kind.storedIcon && { icon: kind.storedIcon }),
      listData: typeof kind.initial === 'function' ? kind.initial() : copyOf(kind.initial ?? {}),
    }
    return this.addCell(data, position)
  }

  copy({ data, x, y }: FlowNode): FlowNode {
    const { listData, ...rest } = copyOf(data)
    const settings = listData ?? {}
    const isSet = Object.keys(settings).length > 0
    const renewed = isSet ? (this.kinds[data.type]?.renew?.(settings) ?? settings) : settings
    const place = { x: x + 58, y: y + 30 }
    while (this.standsAt(place)) Object.assign(place, { x: place.x + 58, y: place.y + 30 })
    return this.addCell({ ...rest, listData: renewed }, place)
  }

  /** The place nearest to a wished one where a card covers no other, so high as it is shown now and as it can become. */
  freePlace(wish: Place, height: number): Place {
    if (!this.coveredAt(wish, height)) return wish
    const wayTo = ({ x, y }: Place) => Math.hypot(x - wish.x, y - wish.y)
    const seen = new Set<string>()
    const open = [wish]
    for (;;) {
      const place = open.sort((a, b) => wayTo(a) - wayTo(b)).shift()!
      const node = this.coveredAt(place, NEW_HEIGHT)
      if (!node) return place
      for (const next of [
        { ...place, x: node.x + CARD_WIDTH + GAP.x },
        { ...place, x: node.x - CARD_WIDTH - GAP.x },
        { ...place, y: node.y + node.height + GAP.y },
        { ...place, y: node.y - NEW_HEIGHT - GAP.y },
      ]) {
        const key = `${next.x} ${next.y}`
        if (!seen.has(key)) open.push(next)
        seen.add(key)
      }
    }
  }

  remove(id: string): void {
    for (const edge of this.edges.values()) if (edge.from === id || edge.to === id) this.cut(edge.id)
    this.strays = this.strays.filter(({ source, target }) => source.cell !== id && target.cell !== id)
    this.nodes.delete(id)
  }

  move(node: FlowNode, x: number, y: number): void {
    if (node.x === x && node.y === y) return
    Object.assign(node, { x, y, touched: true })
  }

  /**
   * Stores what an editor saved. Branches that are gone take their lines with them, the others keep theirs. Where the only way
   * on became branches, the first of them leads where it led.
   */
  store(id: string, listData: NodeSettings): void {
    const node = this.nodes.get(id)
    if (!node) return
    const hadBranches = this.branchesOf(node.data).length > 0
    Object.assign(node, { data: { ...node.data, listData }, touched: true })
    const branches = new Set(this.branchesOf(node.data))
    const kind = this.kinds[node.data.type]
    if (kind && hasOutput(kind, node.data)) branches.add('')
    const [first] = branches
    for (const edge of this.edges.values()) {
      if (edge.from !== id || branches.has(edge.branch)) continue
      this.cut(edge.id)
      const wasOnly = edge.branch ? edge.branch === UNSET_BRANCH : !hadBranches
      if (first && wasOnly) this.connect(id, first, edge.to)
    }
  }

  /** One line leaves each output; two nodes never lead to each other. */
  canConnect(from: string, branch: string, to: string): boolean {
    const target = this.nodes.get(to)
    if (from === to || !target || !this.kindOf(target.data).input || this.edgeFrom(from, branch)) return false
    for (const edge of this.edges.values()) if (edge.from === to && edge.to === from) return false
    return true
  }

  connect(from: string, branch: string, to: string): void {
    if (!this.canConnect(from, branch, to)) return
    const [source, target] = [this.nodes.get(from)!, this.nodes.get(to)!]
    this.addEdge(edgeCell(source, branch, target))
    source.touched = target.touched = true
  }

  cut(id: string): void {
    const edge = this.edges.get(id)
    if (!edge || id === this.fixedEdge) return
    this.edges.delete(id)
    this.leaving.delete(portKey(edge.from, edge.branch))
    this.entering.set(edge.to, this.entering.get(edge.to)! - 1)
    for (const end of [edge.from, edge.to]) {
      const node = this.nodes.get(end)
      if (node) node.touched = true
    }
  }

  /** Where a branch, or the plain output, leaves the card; below the card's top. */
  outputTop({ rows }: FlowNode, branch: string): number {
    return branch ? (rows.get(branch) ?? PORT_TOP) : PORT_TOP
  }

  private coveredAt({ x, y }: Place, height: number): FlowNode | undefined {
    for (const node of this.nodes.values()) {
      const isBeside = node.x >= x + CARD_WIDTH || node.x + CARD_WIDTH <= x
      if (!isBeside && node.y < y + height && node.y + node.height > y) return node
    }
    return undefined
  }

  private standsAt({ x, y }: { x: number; y: number }): boolean {
    return [...this.nodes.values()].some((node) => node.x === x && node.y === y)
  }

  /** Says whether the line can be drawn: one leaves each output, from one node to another. */
  private addEdge(cell: EdgeCell): boolean {
    const edge: FlowEdge = {
      id: cell.id,
      from: cell.source.cell,
      branch: branchOf(cell),
      to: cell.target.cell,
      cell,
    }
    const key = portKey(edge.from, edge.branch)
    if (this.leaving.has(key) || !this.nodes.has(edge.from) || !this.nodes.has(edge.to)) return false
    this.edges.set(cell.id, edge)
    this.leaving.set(key, edge)
    this.entering.set(edge.to, (this.entering.get(edge.to) ?? 0) + 1)
    return true
  }

  private addCell(data: NodeData, position: { x: number; y: number }): FlowNode {
    const cell: NodeCell = {
      id: crypto.randomUUID(),
      shape: 'custom-html',
      view: 'html-view',
      position,
      size: { width: CARD_WIDTH, height: 48 },
      zIndex: 10,
      data,
    }
    const node = this.nodeOf(cell)
    node.touched = true
    this.nodes.set(cell.id, node)
    return node
  }

  private nodeOf(cell: NodeCell): FlowNode {
    return shallowReactive<FlowNode>({
      id: cell.id,
      x: cell.position.x,
      y: cell.position.y,
      data: cell.data,
      height: cell.size.height,
      rows: shallowReactive(new Map(this.storedRows(cell))),
      cell,
      born: Date.now(),
      touched: false,
    })
  }

  /** Until the card is measured, branches stand where they were stored. */
  private storedRows({ ports }: NodeCell): [string, number][] {
    return (ports?.items ?? [])
      .filter(({ group }) => group === 'custom-ports-layout')
      .map(({ id, args }) => [id.replace('custom-ports-layout-', ''), Number(args?.y) || PORT_TOP])
  }

  private cellOf(node: FlowNode): NodeCell {
    const { cell, x, y, data, height, rows } = node
    const kind = this.kindOf(data)
    const keys = this.kinds[data.type] ? this.branchesOf(data) : [...rows.keys()]
    const branches = keys.map((key) => ({ key, top: rows.get(key) ?? PORT_TOP }))
    const joined = new Set<string>()
    for (const { from, branch } of this.edges.values()) if (from === node.id) joined.add(branch)
    return {
      ...cell,
      position: { x, y },
      size: { ...cell.size, height },
      data,
      ports: portsOf(cell, {
        hasInput: kind.input,
        hasOutput: hasOutput(kind, data),
        isInputJoined: this.isJoined(node.id),
        branches,
        joined,
        height,
        born: node.born,
      }),
    }
  }
}
