let isAgreed = false

/** Leaves the page without a question: the host has decided, or the agent was asked before. */
export function leaveNow(go: () => void): void {
  isAgreed = true
  go()
}

/**
 * Has the browser ask before the page goes with typed work, where nothing of ours could: the window's frame closes it as
 * well, and so do the browser's own buttons.
 */
export function askBeforeLeaving(holdsWork: () => boolean): void {
  addEventListener('beforeunload', (event) => {
    if (!isAgreed && holdsWork()) event.preventDefault()
  })
}
