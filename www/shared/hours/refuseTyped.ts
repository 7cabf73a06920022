import { showErrorTip } from '@/www/shared/prompts'

/**
 * Tells why what was typed isn't taken. A press that left the field for it does nothing else: "save" would store what stood there
 * before, and say that all is well.
 */
export function refuseTyped(text: string): void {
  showErrorTip(text)
  const listening = new AbortController()
  const once = { capture: true, once: true, signal: listening.signal }
  const hold = (event: MouseEvent) => {
    // Choosing in the field's own list mends it.
    if ((event.target as Element).closest('.el-popper :is(li, td)')) return
    event.stopPropagation()
    event.preventDefault()
  }
  window.addEventListener('click', hold, once)
  for (const next of ['pointerdown', 'keydown']) window.addEventListener(next, () => listening.abort(), once)
}
