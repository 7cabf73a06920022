import type { NodeData, NodeSettings } from './document'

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
  /** Settings of a copy: its branches need keys of their own. */
  renew?: (settings: NodeSettings) => NodeSettings
}

export const settingsOf = ({ listData }: NodeData): NodeSettings => listData ?? {}

export const hasOutput = ({ output }: Pick<FlowShape, 'output'>, data: NodeData): boolean =>
  typeof output === 'function' ? output(settingsOf(data)) : output

/** A branch of a node that runs: in place of its key it tells the node that it leads to. */
export type Led<Branch extends { key: string }> = Omit<Branch, 'key'> & { target: string | null }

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
