import { onScopeDispose } from 'vue'
import { onNewsMissed } from '@/www/common/requests/missedNews'

const readers = new Set<(appid: string) => void>()

/** Other agents and copies from a platform change materials too. */
export const materialsChanged = (appid: string): void => readers.forEach((read) => read(appid))

/** Runs `read` for such changes as long as the component lives that asks for it. */
export function onMaterialsChanged(appid: string, read: () => void): void {
  const reader = (changed: string) => (!changed || changed === appid) && read()
  readers.add(reader)
  onScopeDispose(() => readers.delete(reader))
  onNewsMissed(read)
}
