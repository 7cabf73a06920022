import { inject, onMounted, onUnmounted, provide, shallowReactive, type InjectionKey } from 'vue'
import type { FlowDrawing, FlowNode } from './drawing'
import type { FlowKinds } from './kinds'
import type { Point } from './routes'
import { CanvasView } from './view'

/** A line that is being drawn. */
interface Draft {
  from: string
  branch: string
  end: Point
  /** The node under the pointer that takes it. */
  over: string
}

/** Tells when cards have another size: all at once, since every line is drawn anew after each time. */
class Sizes {
  private readonly watched = new Map<Element, Set<() => void>>()
  private readonly observer = new ResizeObserver((entries) => {
    for (const { target } of entries) for (const measure of this.watched.get(target) ?? []) measure()
  })

  watch(element: Element, measure: () => void): void {
    const there = this.watched.get(element)
    if (there) there.add(measure)
    else this.watched.set(element, new Set([measure]))
    this.observer.observe(element)
    measure()
  }

  drop(element: Element, measure: () => void): void {
    const there = this.watched.get(element)
    there?.delete(measure)
    if (there?.size) return
    this.watched.delete(element)
    this.observer.unobserve(element)
  }
}

/** What the parts of one canvas share. */
export class FlowContext {
  readonly sizes = new Sizes()
  readonly view: CanvasView
  readonly state = shallowReactive({
    /** The node whose panel is open, or that was used last. */
    chosen: '',
    line: undefined as Draft | undefined,
    /** The row that is pointed at: its line stands out among the others of its node. */
    branch: undefined as { node: string; branch: string } | undefined,
    /** Places where a dragged card stands level with others. */
    snapX: undefined as number | undefined,
    snapY: undefined as number | undefined,
  })

  constructor(
    readonly drawing: FlowDrawing,
    readonly open: (node: FlowNode) => void,
  ) {
    this.view = new CanvasView(drawing)
  }
}

const canvasKey: InjectionKey<FlowContext> = Symbol('flow canvas')
const nodeKey: InjectionKey<FlowNode> = Symbol('flow node')

export const provideFlow = (context: FlowContext): void => provide(canvasKey, context)
export const useFlow = (): FlowContext => inject(canvasKey)!

export const provideNode = (node: FlowNode): void => provide(nodeKey, node)
export const useNode = (): FlowNode => inject(nodeKey)!

const kindsKey: InjectionKey<FlowKinds> = Symbol('flow kinds')
export const provideKinds = (kinds: FlowKinds): void => provide(kindsKey, kinds)
export const useFlowKinds = (): FlowKinds => inject(kindsKey)!

/** The editor beside the canvas. `save` stores what it holds in its node, and says whether that could be done. */
interface OpenPanel {
  save?: () => boolean
}
const panelKey: InjectionKey<OpenPanel> = Symbol('flow panel')
export function providePanel(): OpenPanel {
  const panel: OpenPanel = {}
  provide(panelKey, panel)
  return panel
}
/** For the editor itself. */
export function useAsPanel(save: () => boolean): void {
  const panel = inject(panelKey, {})
  onMounted(() => (panel.save = save))
  onUnmounted(() => {
    if (panel.save === save) panel.save = undefined
  })
}

/** Measures something on a card when it is there, and whenever the card's size changes. */
export function useMeasured(cardOf: () => Element, measure: () => void): void {
  const { sizes } = useFlow()
  let card: Element
  onMounted(() => sizes.watch((card = cardOf()), measure))
  onUnmounted(() => sizes.drop(card, measure))
}
