import { settingsOf, type FlowShape } from '../shapes'
import { branchKeys, branchTargets, renewedBranches } from '../branches'

/** For everybody whom no branch fits. */
const DEFAULT_BRANCH = 'default-condition-branch'

export const conditionNode: Partial<FlowShape> = {
  branches: (data) => branchKeys(settingsOf(data), DEFAULT_BRANCH),
  renew: (settings) => ({ ...settings, branches: renewedBranches(settings) }),
  compile: (settings, target) => ({
    ...settings,
    branches: branchTargets(settings, target).map(({ key: _key, ...branch }) => branch),
    defaultbranch: target(DEFAULT_BRANCH),
  }),
}
