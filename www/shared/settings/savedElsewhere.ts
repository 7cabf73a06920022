import { getCurrentScope, onScopeDispose } from 'vue'
import type { SettingName } from '@/contract/settings'
import { onNewsMissed } from '@/www/common/requests/missedNews'

type Follow = (isSaved: (name: SettingName) => boolean) => void

const followers = new Set<Follow>()

/** Calls `follow` whenever another agent has saved settings; within a component as long as it is there. */
export function onSavedElsewhere(follow: Follow): void {
  followers.add(follow)
  if (getCurrentScope()) onScopeDispose(() => followers.delete(follow))
  onNewsMissed(() => follow(() => true))
}

export function settingsSaved(names: readonly SettingName[]): void {
  for (const follow of followers) follow((name) => names.includes(name))
}
