import { onScopeDispose, watch, type Ref } from 'vue'

type Open = Readonly<Ref<boolean>>

/** The element with all screens. */
export const PAGE = 'page'

const dialogs = new Set<Open>()
const modal = new Set<Open>()

/** Counts what lies over the page, such as a dialog or a drawer: `useOverPage(open)`. */
export function useOverPage(open: Open): void {
  dialogs.add(open)
  onScopeDispose(() => dialogs.delete(open))
}

/** Whether something lies over the page that the agent has to leave first. */
export const isPageCovered = (): boolean => [...dialogs].some(({ value }) => value)

/**
 * The same for what keeps the Tab key to itself. The answer shuts the page below: it is called once the focus has left that,
 * and the page is open again before the focus comes back.
 */
export function useModal(open: Open): () => void {
  useOverPage(open)
  const follow = () => document.getElementById(PAGE)?.toggleAttribute('inert', modal.size > 0)
  const leave = () => {
    if (modal.delete(open)) follow()
  }
  watch(open, (isOpen) => isOpen || leave(), { flush: 'sync' })
  onScopeDispose(leave)
  return () => {
    if (!open.value) return
    modal.add(open)
    follow()
  }
}
