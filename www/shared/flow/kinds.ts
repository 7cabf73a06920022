import type { Component } from 'vue'
import type { NodeData, NodeSettings } from '@/contract/flows/document'

/** Where a branch leads: the id of the node there, null while it leads nowhere. */
export type TargetOf = (branch: string) => string | null

/** What stored flows hold of a kind; the service writes flows by it too. */
export interface FlowShape {
  /** Name of its card in stored flows. */
  template: string
  /** Its icon's name in stored flows, where it has one. */
  storedIcon?: string
  /** Lines can end at it. */
  input: boolean
  /** It has a plain way on, beside its branches. */
  output: boolean | ((settings: NodeSettings) => boolean)
  /** Keys of its branches in the order of its card. */
  branches?: (data: NodeData) => string[]
  /** Settings as the service runs them. */
  compile?: (settings: NodeSettings, target: TargetOf) => NodeSettings
}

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
  /** Settings of a copy: its branches need keys of their own. */
  renew?: (settings: NodeSettings) => NodeSettings
}

export type FlowKinds = Readonly<Record<string, FlowKind>>

export interface PaletteGroup {
  title: string
  entries: readonly { type: string; text: string; tip?: string }[]
}

export const settingsOf = ({ listData }: NodeData): NodeSettings => listData ?? {}

export const hasOutput = ({ output }: Pick<FlowShape, 'output'>, data: NodeData): boolean =>
  typeof output === 'function' ? output(settingsOf(data)) : output

/** A node as the service runs it. */
export interface RunningNode {
  id: string
  type: string
  data: NodeSettings
  /** What follows its plain output. */
  target: string | null
}

export function runningNode(
  id: string,
  data: NodeData,
  shape: FlowShape | undefined,
  target: TargetOf,
): RunningNode {
  const { name: _name, ...settings } = JSON.parse(JSON.stringify(settingsOf(data))) as NodeSettings
  return { id, type: data.type, data: shape?.compile?.(settings, target) ?? settings, target: target('') }
}
