import { onScopeDispose, type Ref } from 'vue'

const dialogs = new Set<Readonly<Ref<boolean>>>()

/** Counts what lies over the page, such as a dialog or a drawer: `useOverPage(open)`. */
export function useOverPage(open: Readonly<Ref<boolean>>): void {
  dialogs.add(open)
  onScopeDispose(() => dialogs.delete(open))
}

/** Whether something lies over the page that the agent has to leave first. */
export const isPageCovered = (): boolean => [...dialogs].some(({ value }) => value)
