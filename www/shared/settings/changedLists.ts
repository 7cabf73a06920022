import { onScopeDispose } from 'vue'
import type { SettingList } from '@/contract/pushes'
import { onNewsMissed } from '@/www/common/requests/missedNews'

const readers = new Set<(changed: SettingList) => void>()

export function listChanged(list: SettingList): void {
  for (const reader of readers) reader(list)
}

/** Reads a list anew when somebody else has changed it, as long as its page is open. */
export function useChangedList(list: SettingList, read: () => unknown): void {
  const reader = (changed: SettingList) => void (changed === list && read())
  readers.add(reader)
  onScopeDispose(() => readers.delete(reader))
  onNewsMissed(read)
}
