import { storage } from '@/www/shared/config/storage'
import type { SearchTab } from './searches'

const MOST = 20

const keyOf = (tab: SearchTab) => `recent_${tab}_search`

/** The words for which something was opened, the latest first; each kind of search has its own. */
export const recentSearches = {
  of: (tab: SearchTab): string[] => storage.get<string[]>(keyOf(tab)) ?? [],

  add(tab: SearchTab, word: string): void {
    const others = recentSearches.of(tab).filter((one) => one !== word)
    storage.set(keyOf(tab), [word, ...others].slice(0, MOST))
  },

  clear: (tab: SearchTab): void => storage.remove(keyOf(tab)),
}
