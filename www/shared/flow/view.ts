import { shallowReactive } from 'vue'
import { CARD_WIDTH } from '@/contract/flows/document'
import type { FlowDrawing } from './drawing'
import type { Point } from './routes'

const LEAST = 0.5
const MOST = 1.5
/** So much of a flow stays in sight, however far the canvas is pushed. */
const KEPT = 120
const MARGIN = 48

export interface Bounds {
  left: number
  top: number
  right: number
  bottom: number
}

export function boundsOf({ nodes }: FlowDrawing): Bounds {
  const bounds = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }
  for (const { x, y, height } of nodes.values()) {
    bounds.left = Math.min(bounds.left, x)
    bounds.top = Math.min(bounds.top, y)
    bounds.right = Math.max(bounds.right, x + CARD_WIDTH)
    bounds.bottom = Math.max(bounds.bottom, y + height)
  }
  return nodes.size ? bounds : { left: 0, top: 0, right: 0, bottom: 0 }
}

/** The part of the canvas that is seen: where its origin stands in the room, and how large it is drawn. */
export class CanvasView {
  readonly state = shallowReactive({ x: 0, y: 0, zoom: 1, width: 0, height: 0 })

  constructor(private readonly drawing: FlowDrawing) {}

  /** Where a point of the room, in pixels from its corner, lies on the canvas. */
  at(left: number, top: number): Point {
    const { x, y, zoom } = this.state
    return { x: (left - x) / zoom, y: (top - y) / zoom }
  }

  get middle(): Point {
    return this.at(this.state.width / 2, this.state.height / 2)
  }

  pan(byX: number, byY: number): void {
    const { state } = this
    const { left, top, right, bottom } = boundsOf(this.drawing)
    const keep = (value: number, from: number, to: number, room: number) =>
      Math.min(Math.max(value, KEPT - to * state.zoom), room - KEPT - from * state.zoom)
    state.x = keep(state.x + byX, left, right, state.width)
    state.y = keep(state.y + byY, top, bottom, state.height)
  }

  /** Draws larger or smaller; the point under the pointer stays where it is. */
  zoomBy(factor: number, left = this.state.width / 2, top = this.state.height / 2): void {
    const { state } = this
    const point = this.at(left, top)
    state.zoom = Math.min(Math.max(state.zoom * factor, LEAST), MOST)
    state.x = left - point.x * state.zoom
    state.y = top - point.y * state.zoom
    this.pan(0, 0)
  }

  /** Shows a flow from its beginning. */
  show(): void {
    const { left, top } = boundsOf(this.drawing)
    Object.assign(this.state, { x: MARGIN - left, y: MARGIN - top })
  }

  /** Moves a node into sight, with the buttons above it. */
  reveal({ x, y }: Point, height: number): void {
    const { state } = this
    const left = x * state.zoom + state.x
    const top = y * state.zoom + state.y
    const overRight = Math.max(0, left + CARD_WIDTH * state.zoom + 20 - state.width)
    const overBottom = Math.max(0, top + height * state.zoom + 20 - state.height)
    this.pan(
      left < 20 ? 20 - left : -Math.min(overRight, left - 20),
      top < MARGIN ? MARGIN - top : -Math.min(overBottom, top - MARGIN),
    )
  }
}
