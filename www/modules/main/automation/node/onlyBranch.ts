import type { NodeSettings } from '@/contract/flows/document'
import { settingsOf } from '@/contract/flows/shapes'
import { getGuid } from '@/www/modules/common/util/text'
import type { FlowKind } from '@/www/shared/flow/kinds'

interface OnlyBranch {
  /** The setting, and its value, that make the branch. */
  where: readonly [setting: string, value: number]
  /** Its key in nodes that have none of their own. */
  key: string
  /** Where its target stands once the node runs. */
  target: string
}

/** A node that has a branch beside its plain way only where its settings say so. */
export function onlyBranch({ where: [setting, value], key, target: field }: OnlyBranch): Partial<FlowKind> {
  const hasBranch = (settings: NodeSettings) => settings[setting] === value
  const keyOf = (settings: NodeSettings) => (settings.key as string | undefined) || key
  return {
    branches: (data) => (hasBranch(settingsOf(data)) ? [keyOf(settingsOf(data))] : []),
    renew: (settings) =>
      hasBranch(settings) ? { ...settings, key: `${key}-copy-${getGuid()}`, [field]: null } : settings,
    compile: (settings, target) =>
      hasBranch(settings) ? { ...settings, [field]: target(keyOf(settings)) } : settings,
  }
}
