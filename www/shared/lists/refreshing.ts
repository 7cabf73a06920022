import { onScopeDispose } from 'vue'

const PAUSE = 1_000

/**
 * Renews a list soon after something in it was changed elsewhere, and not for each of many changes:
 * `const renew = useRefreshing(list)`.
 */
export function useRefreshing(list: { refresh(): void }): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  return () => {
    timer ??= setTimeout(() => {
      timer = undefined
      list.refresh()
    }, PAUSE)
  }
}
