import type { Component } from 'vue'
import type { NodeData, NodeSettings } from '@/contract/flows/document'
import type { FlowShape } from '@/contract/flows/shapes'

/** A kind of node: how it looks, what leaves it, who edits it. Each designer has a table of its own. */
export interface FlowKind extends FlowShape {
  title: string
  icon: Component
  /** Amber for when something begins, violet for what decides, teal for what acts. */
  tone: 'when' | 'decides' | 'acts'
  /** What it does, on the card of a kind without settings. */
  note?: string
  /** What stands under the title; gets `data`. Rows of branches are `FlowBranch`. */
  card?: Component<{ data: NodeData }>
  /** The panel that opens with a click; gets `data`, gives `save` and `close`. */
  editor?: Component<{ data: NodeData }>
  /** What can be done with the card. */
  acts: readonly ('copy' | 'delete')[]
  /** A flow holds no second one. */
  single?: boolean
  /** What a new one begins with; a function where each has keys of its own. */
  initial?: NodeSettings | (() => NodeSettings)
}

export type FlowKinds = Readonly<Record<string, FlowKind>>

export interface PaletteGroup {
  title: string
  entries: readonly { type: string; text: string; tip?: string }[]
}
