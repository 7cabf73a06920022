import type { FlowShape } from '../shapes'
import type { NodeTag } from '../tags'
import type { TargetKind } from './targets'

/** A value that a customer field or a variable gets. */
export interface Assignment {
  assigntype: TargetKind
  /** What the field or variable was called. */
  name: string
  field: string
  value: string
}

export interface Assignments {
  assignlist?: Assignment[]
}

export interface LabelSettings {
  tags?: NodeTag[]
}

export const labelNode: Partial<FlowShape> = {
  compile: ({ tags = [], ...settings }) => ({
    ...settings,
    tags: (tags as (NodeTag & { class?: string })[]).map(({ class: _class, ...tag }) => tag),
  }),
}

/** Agents to whom it hands over: their ids, joined by commas. */
export interface ManualSettings {
  operators?: string
}

/** Nothing leaves it, though whoever runs flows reads where it would lead. */
export const manualNode: Partial<FlowShape> = {
  compile: (settings, target) => ({ ...settings, defaultbranch: target('next-node-deal') }),
}
