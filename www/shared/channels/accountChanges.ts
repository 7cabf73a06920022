import { shallowReactive, watch } from 'vue'
import { onNewsMissed } from '@/www/common/requests/missedNews'

/** How often the accounts of each channel have changed since the window opened. */
const changes = shallowReactive<Record<number, number>>({})

/** For lists of a channel's accounts, which other windows change too: `onAccountsChanged(accessway.line, list.reload)`. */
export function onAccountsChanged(kind: number, reload: () => void): void {
  watch(() => changes[kind], reload)
  onNewsMissed(reload)
}

export const accountsChanged = (kind: number): void => void (changes[kind] = (changes[kind] ?? 0) + 1)
