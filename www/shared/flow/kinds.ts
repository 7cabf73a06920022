import type { Component } from 'vue'
import type { NodeData, NodeSettings } from './document'

/** Where a branch leads: the id of the node there, null while it leads nowhere. */
export type TargetOf = (branch: string) => string | null

/** A kind of node: how it looks, what leaves it, who edits it. Each designer has a table of its own. */
export interface FlowKind {
  title: string
  /** Name of its card in stored flows. */
  template: string
  /** Its icon's name in stored flows, where it has one. */
  storedIcon?: string
  icon: Component
  /** Amber for when something begins, violet for what decides, teal for what acts. */
  tone: 'when' | 'decides' | 'acts'
  /** Lines can end at it. */
  input: boolean
  /** It has a plain way on, beside its branches. */
  output: boolean | ((settings: NodeSettings) => boolean)
  /** Keys of its branches in the order of its card. */
  branches?: (data: NodeData) => string[]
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
  /** Settings of a copy: its branches need keys of their own. */
  renew?: (settings: NodeSettings) => NodeSettings
  /** Settings as the service runs them. */
  compile?: (settings: NodeSettings, target: TargetOf) => NodeSettings
}

export type FlowKinds = Readonly<Record<string, FlowKind>>

export interface PaletteGroup {
  title: string
  entries: readonly { type: string; text: string; tip?: string }[]
}

export const settingsOf = ({ listData }: NodeData): NodeSettings => listData ?? {}

export const hasOutput = ({ output }: FlowKind, data: NodeData): boolean =>
  typeof output === 'function' ? output(settingsOf(data)) : output
