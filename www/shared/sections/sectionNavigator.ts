import { shallowReactive, type Component } from 'vue'
import { ScreenSlot } from '@/www/common/screenSlot'
import { checkPermissions } from '@/www/shared/config/permissions'

interface SectionEntry {
  title: string
  hide: boolean
  /** Address of the page. */
  href: string
  symbol?: Component
  /** How many things wait behind it; read anew whenever they change. */
  count?: () => number | undefined
}

/** A group of entries, or a single entry that stands by itself. */
export interface SectionGroup extends Pick<SectionEntry, 'title' | 'hide' | 'count'> {
  /** The group's name. */
  icon: string
  /** A group with a symbol can be folded; without one its title stands above the entries. */
  symbol?: Component
  /** The role permission that each of its entries needs. */
  permission?: string
  href?: string
  child?: SectionEntry[]
}

const mayOpen = ({ permission }: SectionGroup): boolean => !permission || checkPermissions(permission)

const newState = () => ({
  menus: [] as readonly SectionGroup[],
  /** The chosen entry's address. */
  active: '',
  folded: new Set<string>() as ReadonlySet<string>,
  /** The column with the menu makes room for the page. */
  hidden: false,
  slot: new ScreenSlot(),
})

/**
 * The menu of a screen that consists of many pages, such as the settings centre; `SectionFrame.vue` draws it with the
 * page beside it. `render` starts it anew with its first page, or with the one at the address `first`.
 */
export function sectionNavigator(getMenus: () => SectionGroup[], first?: string) {
  const state = shallowReactive(newState())

  const navigator = {
    state,
    getMenus,

    clear: (): void => void Object.assign(state, newState()),

    render(): void {
      const menus = getMenus().filter(({ hide }) => !hide)
      Object.assign(state, newState(), { menus })
      const group = menus.find(({ child }) => child?.some(({ href }) => href === first)) ?? menus[0]
      const href =
        group?.href ?? group?.child?.find((entry) => !entry.hide && (!first || entry.href === first))?.href
      if (group && href) void navigator.choose(group, href)
    },

    async choose(group: SectionGroup, href: string): Promise<void> {
      state.active = href
      await state.slot.showIf(mayOpen(group), href)
    },

    /** The agent's rights are others now: the open page goes with the right to it, and comes back with it. */
    followRights(): void {
      const { menus, active } = state
      const group = menus.find(({ href, child }) =>
        [href, ...(child ?? []).map((entry) => entry.href)].includes(active),
      )
      if (group) void navigator.choose(group, active)
    },

    /** Shows a page unless it is the one that is shown. */
    renderPageContent: (address: string): Promise<void> => state.slot.show(address),

    fold({ icon }: SectionGroup): void {
      const folded = new Set(state.folded)
      if (!folded.delete(icon)) folded.add(icon)
      state.folded = folded
    },

    /** Hides the menu or shows it again; pages that measure themselves do so in `after`. */
    setWindowLeft(after?: unknown): void {
      state.hidden = !state.hidden
      if (typeof after === 'function') after()
    },
  }
  return navigator
}

export type SectionNavigator = ReturnType<typeof sectionNavigator>
