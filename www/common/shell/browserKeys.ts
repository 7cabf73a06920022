/** With Ctrl or Cmd, a browser answers these by opening windows of its own, or by closing ours. */
const OPENING_KEYS = 'dhjlnostuw'

/** In a program's window the browser's own keys do nothing; a tab keeps them. */
export function silenceBrowserKeys(): void {
  if (!matchMedia('(display-mode: standalone)').matches) return
  const isMac = navigator.platform.startsWith('Mac')
  addEventListener('keydown', (event) => {
    const command = (isMac ? event.metaKey : event.ctrlKey) && !event.altKey
    const key = event.key.toLowerCase()
    // In rich text this key underlines.
    const underlines = key === 'u' && event.target instanceof HTMLElement && event.target.isContentEditable
    if (key === 'f1' || (command && OPENING_KEYS.includes(key) && !underlines)) event.preventDefault()
  })
}
