/*
 * Gives condition nodes their ports: one for each branch and a default one. The same key lookup
 * serves the listing of ports and the compiling, so both name the default port alike.
 */
import type { NodeSettings } from '@/contract/flows/document'
import { branchKeys, branchTargets, renewedBranches } from '@/contract/flows/branches'
import { settingsOf } from '@/contract/flows/shapes'
import { getGuid } from '@/www/modules/common/util/text'
import type { FlowKind } from '@/www/shared/flow/kinds'

const DEFAULT_BRANCH = 'default-branch-port-key'

/** For everybody whom no branch fits: each node has a key of its own for it. */
const defaultKey = ({ key }: NodeSettings) => (key as string | undefined) || DEFAULT_BRANCH
/**
 * The guid keeps the default ports of two new nodes apart.
 */
const newDefaultKey = () => `${DEFAULT_BRANCH}-${getGuid()}`

export const conditionNode: Partial<FlowKind> = {
  initial: () => ({ key: newDefaultKey() }),
  branches: (data) => branchKeys(settingsOf(data), defaultKey(settingsOf(data))),
  // A copy needs port keys of its own, or lines drawn from the original would fit it too.
  renew: (settings) => ({
    ...settings,
    branches: renewedBranches(settings),
    key: `${DEFAULT_BRANCH}-copy-${getGuid()}`,
  }),
  // Each port key is resolved through target(); the default's result goes into defaulttarget,
  // beside the branches.
  compile: (settings, target) => ({
    ...settings,
    branches: branchTargets(settings, target),
    defaulttarget: target(defaultKey(settings)),
  }),
}
