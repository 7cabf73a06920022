import { onScopeDispose, reactive, watch } from 'vue'
import { ScreenSlot } from '@/www/common/screenSlot'
import { anyUnsaved, leaveUnsaved } from '@/www/shared/dialogs/unsaved'
import { checkPermissions } from '@/www/shared/config/permissions'
import { fixedMenus, menus, type Menu } from './frame/menus'
import { resetNav } from './frame/navSettings'
import { hideWaitingTip } from '@/www/shared/prompts'

/** The two containers of the main window. The first is loaded once and kept, so that no conversation is lost. */
export const containers = [new ScreenSlot(), new ScreenSlot()] as const

export const navigation = reactive({ active: '', container: 0 as Menu['container'] })

/** Runs when the agent comes back to the screen that calls it: the conversations leave it as it was. */
export function onReturn(listener: () => void): void {
  const { active } = navigation
  watch(
    () => navigation.active,
    (now) => {
      if (now === active) listener()
    },
  )
}

/** The same for a screen that counts what agents try out in another window, from which they come back too. */
export function onReturnFromAnywhere(listener: () => void): void {
  const { active } = navigation
  onReturn(listener)
  const look = () => {
    if (navigation.active === active) listener()
  }
  addEventListener('focus', look)
  onScopeDispose(() => removeEventListener('focus', look))
}

/** Moves between the screens of the sidebar. */
export const maininit = {
  getMenus: (): readonly Menu[] => menus,

  render(): void {
    resetNav()
    void this.open('chat')
  },

  /** Opens the screen of a menu entry, or tells that the agent may not see it. */
  async open(name: string): Promise<void> {
    const menu = findMenu(name)
    if (!menu) return
    if (navigation.active === name) return containers[menu.container].retry()
    // The conversations leave the other screen as it is, below them.
    const { address, shown, holdsText } = containers[1]
    const isReplaced = menu.container === 1 && address !== '' && address !== menu.screen
    // Of a screen without a right to it nothing can be had again.
    if (isReplaced && (anyUnsaved() || (shown.isLost && holdsText())))
      leaveUnsaved(true, () => void enter(menu))
    else await enter(menu)
  },

  /** The agent's rights are others now: the open screen goes with the right to it, and comes back with it. */
  followRights(): void {
    const menu = findMenu(navigation.active)
    if (menu) void showScreen(menu)
  },
}

const findMenu = (name: string) => [...menus, ...fixedMenus].find((entry) => entry.name === name)

const has = (permission?: string) => !permission || checkPermissions(permission)
const mayOpen = ({ permission }: Menu) => has(permission)
/** More than a refusal waits behind the entry. */
export const mayUse = (menu: Menu): boolean => mayOpen(menu) && has(menu.refusesWithout)

const showScreen = (menu: Menu) => containers[menu.container].showIf(mayOpen(menu), menu.screen)

async function enter(menu: Menu): Promise<void> {
  hideWaitingTip()
  navigation.active = menu.name
  navigation.container = menu.container
  await showScreen(menu)
}
