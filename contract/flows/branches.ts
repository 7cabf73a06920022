import { getGuid } from '../text/guid'
import type { MatchRule } from '../rules/matchRules'
import type { TargetOf } from './shapes'
import type { NodeSettings } from './document'

/** A way for visitors who meet its rules; the first that fits is taken. */
export interface Branch {
  key: string
  name: string
  /** 0 one rule is enough, 1 all must hold. */
  type: 0 | 1
  rules: MatchRule[]
}

/** Stands on the card of a node that nobody has set up. */
export const UNSET_BRANCH = 'custom-branch-port-key'

export const newBranchKey = (): string => `condition-${getGuid()}`

export const branchesIn = (settings: NodeSettings): Branch[] =>
  (settings.branches as Branch[] | undefined) ?? []

/** The branch for everybody else comes last on the card; each designer has its own key for it. */
export function branchKeys(settings: NodeSettings, otherwise: string): string[] {
  const keys = branchesIn(settings).map(({ key }) => key)
  return [...(keys.length ? keys : [UNSET_BRANCH]), otherwise]
}

export const renewedBranches = (settings: NodeSettings): Branch[] =>
  branchesIn(settings).map((branch) => ({ ...branch, key: newBranchKey() }))

export const branchTargets = (settings: NodeSettings, target: TargetOf) =>
  branchesIn(settings).map((branch) => ({ ...branch, target: target(branch.key) }))
