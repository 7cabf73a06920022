/*
 * Puts a menu whose items come from the host in place of the browser's own. A right-click reports
 * its position and flags; the returned function later shows the items. The last click is kept in
 * between, because openMenu needs it, and without one nothing is shown.
 */
import type { MenuItem } from '@/contract/windowLink'
import type { WindowLink } from '@/www/common/requests/windowLink'
import { editFlags, keepSelection } from '@/www/common/shell/editing'

/** Asks the host for a menu at each right-click that no screen has answered itself, and shows it. */
export function installEditMenu(link: WindowLink): (items: MenuItem[]) => void {
  let clicked: MouseEvent | undefined

  addEventListener('contextmenu', (event) => {
    if (event.defaultPrevented) return
    event.preventDefault()
    clicked = event
    const flags = editFlags(event.target as Element)
    link.report({ kind: 'contextMenu', flags, x: event.clientX, y: event.clientY })
  })

  return async (items) => {
    if (!clicked) return
    const goBack = keepSelection()
    const { openMenu } = await import('@/www/shared/menus/menu')
    const shown = items.flatMap((item, n) => {
      if ('separator' in item) return []
      // Separators become a mark on the entry after them: from copy, separator, paste come two
      // entries, and paste has divided true.
      const divided = n > 0 && 'separator' in items[n - 1]!
      const run = () => {
        goBack()
        link.report({ kind: 'menuChosen', action: item.action })
      }
      return [{ text: item.label, divided, run }]
    })
    openMenu(clicked, shown)
  }
}
