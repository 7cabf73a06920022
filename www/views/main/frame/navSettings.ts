import { ref } from 'vue'
import { storage } from '@/www/shared/config/storage'
import { menus } from './menus'

const KEY = 'navSettings'

export interface NavEntry {
  name: string
  visiable: 0 | 1
}

const shown = (name: string): NavEntry => ({ name, visiable: 1 })

/** The agent's own order and choice of the main menu; conversations always come first. */
export const navSettings = {
  default: menus.map(({ name }) => shown(name)),

  get(): NavEntry[] {
    const stored = storage.get<NavEntry[]>(KEY)
    const known = (Array.isArray(stored) ? stored : []).filter(
      (entry, place, all) =>
        entry?.name !== 'chat' &&
        menus.some(({ name }) => name === entry?.name) &&
        all.findIndex((other) => other?.name === entry.name) === place,
    )
    const listed = [shown('chat'), ...known]
    return [...listed, ...this.default.filter(({ name }) => !listed.some((entry) => entry.name === name))]
  },

  set: (entries: NavEntry[]): boolean => storage.set(KEY, entries),
}

/** What the sidebar shows. */
export const sidebarEntries = ref<NavEntry[]>([])

/** Arranges the sidebar anew; the screen that is open stays. */
export function resetNav(): void {
  sidebarEntries.value = navSettings.get()
}
