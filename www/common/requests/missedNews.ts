import { getCurrentScope, onScopeDispose } from 'vue'

const readers = new Set<() => unknown>()

/**
 * The line was broken for longer than the service keeps news, or than requests wait: what the window shows may be out of
 * date, or lack what it asked for.
 */
export function newsMissed(): void {
  const reading = [...readers]
  for (const read of reading) read()
}

/**
 * Reads what a component shows anew after that. Whatever follows changes by a shared piece (`useChangedList`,
 * `useCustomerChanges`, `onAccountsChanged` …) does so already.
 */
export function onNewsMissed(read: () => unknown): void {
  readers.add(read)
  if (getCurrentScope()) onScopeDispose(() => readers.delete(read))
}
