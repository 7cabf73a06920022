let isAgreed = false

/** Leaves the page without a question: the host has decided, or the agent was asked before. */
export function leaveNow(go: () => void): void {
  isAgreed = true
  go()
}

/**
 * Saves what can be saved when the page goes, and has the browser ask where typed work would be lost. Nothing of ours
 * could: the window's frame closes it as well, and so do the browser's own buttons.
 */
export function askBeforeLeaving(holdsWork: () => boolean): void {
  addEventListener('beforeunload', (event) => {
    // Some fields are saved when they are left.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    if (!isAgreed && holdsWork()) event.preventDefault()
  })
}
