import type { FlowKind } from '@/www/shared/flow/kinds'
import type { NodeTag } from '@/www/shared/flow/nodes/tags'
import type { TargetKind } from '@/www/modules/main/AIRobot/dialogueFlow/node/choices'

/** A value that a customer field or a variable gets. */
export interface Assignment {
  assigntype: TargetKind
  /** What the field or variable was called. */
  name: string
  field: string
  value: string
}

export const labelNode: Partial<FlowKind> = {
  compile: ({ tags = [], ...settings }) => ({
    ...settings,
    tags: (tags as (NodeTag & { class?: string })[]).map(({ class: _class, ...tag }) => tag),
  }),
}

/** Nothing leaves it, though whoever runs flows reads where it would lead. */
export const manualNode: Partial<FlowKind> = {
  compile: (settings, target) => ({ ...settings, defaultbranch: target('next-node-deal') }),
}
