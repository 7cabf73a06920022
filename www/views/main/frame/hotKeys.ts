import { askBeforeLeaving, leaveNow } from '@/www/common/shell/leaving'
import { isPageCovered } from '@/www/shared/dialogs/openDialogs'
import { anyUnsaved, leaveUnsaved } from '@/www/shared/dialogs/unsaved'
import { anyPasted } from '@/www/shared/replyBox/fileStrip'
import { shortcuts } from '@/www/shared/replyBox/shortcuts'

type HotKey =
  'hotKey_PreviousChat' | 'hotKey_NextChat' | 'hotKey_UnreadSwitch' | 'hotKey_EndChat' | 'hotKey_Search'

function hotKeyOf({ ctrlKey, shiftKey, key }: KeyboardEvent): HotKey | undefined {
  if (!ctrlKey) return undefined
  if (shiftKey)
    return `Ctrl+Shift+${key.toUpperCase()}` === shortcuts.get('search') ? 'hotKey_Search' : undefined
  if (key === 'ArrowUp') return 'hotKey_PreviousChat'
  if (key === 'ArrowDown') return 'hotKey_NextChat'
  const text = `Ctrl+${key.toUpperCase()}`
  if (text === shortcuts.get('unreadswitch')) return 'hotKey_UnreadSwitch'
  return text === shortcuts.get('endchat') ? 'hotKey_EndChat' : undefined
}

function runHotKey(event: KeyboardEvent): void {
  const name = hotKeyOf(event)
  if (!name) return
  // Left to the browser, Ctrl+W closes the window.
  event.preventDefault()
  // Behind a dialog the conversation must stay the one that the dialog is about.
  if (isPageCovered()) return
  try {
    ;(globalThis as { JSChat?: Partial<Record<HotKey, () => void>> }).JSChat?.[name]?.()
  } catch (error) {
    console.error(error)
  }
}

/** What goes with the page: texts for customers don't, as they are stored while they are typed. */
const holdsWork = () => anyUnsaved() || anyPasted()

function askBeforeReload(event: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, defaultPrevented } = event
  const reloads = key === 'F5' || ((ctrlKey || metaKey) && key.toLowerCase() === 'r')
  if (!reloads || defaultPrevented || !holdsWork()) return
  event.preventDefault()
  leaveUnsaved(true, () => leaveNow(() => location.reload()))
}

/** The Escape that ends an input method's list of words must not close the dialog around the field. */
function keepToInputMethod(event: KeyboardEvent): void {
  if (event.isComposing && event.code === 'Escape') event.stopPropagation()
}

/** The keys of the conversation page work on every screen. */
export function commonInit(): void {
  document.addEventListener('keydown', runHotKey)
  document.addEventListener('keydown', askBeforeReload)
  askBeforeLeaving(holdsWork)
  window.addEventListener('keydown', keepToInputMethod, { capture: true })
}
