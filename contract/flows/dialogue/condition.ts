/*
 * Keys tie the three steps together: the card offers them as outputs, a copy gets fresh ones, and
 * compiling trades each for its target.
 */
import { settingsOf, type FlowShape, type Led } from '../shapes'
import { branchKeys, branchTargets, renewedBranches, type Branch } from '../branches'

/** For everybody whom no branch fits. */
const DEFAULT_BRANCH = 'default-condition-branch'

/** As the service runs it. */
export interface RunningCondition {
  branches?: Led<Branch>[]
  defaultbranch?: string | null
}

export const conditionNode: Partial<FlowShape> = {
  branches: (data) => branchKeys(settingsOf(data), DEFAULT_BRANCH),
  renew: (settings) => ({ ...settings, branches: renewedBranches(settings) }),
  // Each target is looked up before its key is dropped; with no branches stored, only
  // defaultbranch leads on.
  compile: (settings, target) => ({
    ...settings,
    branches: branchTargets(settings, target).map(({ key: _key, ...branch }) => branch),
    defaultbranch: target(DEFAULT_BRANCH),
  }),
}
