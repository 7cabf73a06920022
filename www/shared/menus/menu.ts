import { h, render, type Component, type StyleValue } from 'vue'
import { addBeside } from '@/www/common/addBeside'
import ContextMenu from './ContextMenu.vue'
import type { Placement } from './place'

export interface MenuItem {
  text: string
  icon?: Component
  iconColour?: string
  /** Stands under the entry above, as a part of it. */
  indented?: boolean
  /** Given for entries of which one is in force, such as an agent's status. */
  checked?: boolean
  disabled?: boolean
  danger?: boolean
  /** Draws a line above. */
  divided?: boolean
  run: () => void
}

let closeOpenMenu = () => {}
let opener: Element | undefined

/**
 * Opens a menu: from a right-click at the pointer, from a click below the clicked button, where a second click closes it.
 * `@contextmenu="openMenu($event, [{ text, run }])"`
 */
export function openMenu(
  event: MouseEvent,
  items: MenuItem[],
  placement?: Placement,
  style?: StyleValue,
  closeOnLeave = false,
): void {
  event.preventDefault()
  const button = event.type === 'contextmenu' ? undefined : (event.currentTarget as Element)
  const closesOwn = button !== undefined && button === opener
  closeOpenMenu()
  if (closesOwn || !items.length) return

  // A dialog keeps the focus inside, so its menus have to stand in it.
  const host = document.createElement('div')
  const parent = (event.target as Element).closest('dialog, .el-dialog, .el-drawer') ?? document.body
  parent.append(host)
  opener = button
  button?.setAttribute('aria-expanded', 'true')

  const close = () => {
    render(null, host)
    host.remove()
    button?.setAttribute('aria-expanded', 'false')
    opener = undefined
    closeOpenMenu = () => {}
  }
  closeOpenMenu = close

  const pick = (item: MenuItem) => {
    close()
    if (button) void addBeside(button, item.run)
    else item.run()
  }
  const anchor = button ?? aroundPointer(event)
  const onPointerleave = closeOnLeave ? close : undefined
  render(
    h(ContextMenu, { items, anchor, placement, style, onPointerleave, onClose: close, onPick: pick }),
    host,
  )
}

/** Edges turned inside out: with the usual gap a menu then starts two pixels from the pointer, on any side. */
const aroundPointer = ({ clientX, clientY }: MouseEvent) => ({
  left: clientX + 2,
  right: clientX - 2,
  top: clientY + 2,
  bottom: clientY - 2,
})
