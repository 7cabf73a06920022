import { onScopeDispose } from 'vue'
import type { SettingList } from '@/contract/pushes'
import { onNewsMissed } from '@/www/shared/lists/missedNews'

const readers = new Map<SettingList, () => unknown>()

export const listChanged = (list: SettingList): void => void readers.get(list)?.()

/** Reads a list anew when somebody else has changed it, as long as its page is open. */
export function useChangedList(list: SettingList, read: () => unknown): void {
  readers.set(list, read)
  onScopeDispose(() => readers.delete(list))
  onNewsMissed(read)
}
