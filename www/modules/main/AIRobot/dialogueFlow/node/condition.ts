import type { MatchRule } from '@/contract/rules/matchRules'
import { getGuid } from '@/www/modules/common/util/text'
import { settingsOf, type FlowKind } from '@/www/shared/flow/kinds'

/** A way for visitors who meet its rules; the first that fits is taken. */
export interface Branch {
  key: string
  name: string
  /** 0 one rule is enough, 1 all must hold. */
  type: 0 | 1
  rules: MatchRule[]
}

/** For everybody else. */
export const DEFAULT_BRANCH = 'default-condition-branch'
/** Stands on the card of a node that nobody has set up. */
export const UNSET_BRANCH = 'custom-branch-port-key'

export const newBranchKey = (): string => `condition-${getGuid()}`

export const branchesIn = (settings: Record<string, unknown>): Branch[] =>
  (settings.branches as Branch[] | undefined) ?? []

export const conditionNode: Partial<FlowKind> = {
  branches(data) {
    const keys = branchesIn(settingsOf(data)).map(({ key }) => key)
    return [...(keys.length ? keys : [UNSET_BRANCH]), DEFAULT_BRANCH]
  },
  renew: (settings) => ({
    ...settings,
    branches: branchesIn(settings).map((branch) => ({ ...branch, key: newBranchKey() })),
  }),
  compile: (settings, target) => ({
    ...settings,
    branches: branchesIn(settings).map(({ key, ...branch }) => ({ ...branch, target: target(key) })),
    defaultbranch: target(DEFAULT_BRANCH),
  }),
}
