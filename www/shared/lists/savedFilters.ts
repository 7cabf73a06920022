import { shallowReactive } from 'vue'
import { storage } from '@/www/shared/config/storage'
import { showDone, showFailed } from '@/www/shared/prompts'

interface SavedFilter<Conditions> {
  name: string
  value: Conditions
}

export interface FilterEntry<Conditions> extends SavedFilter<Conditions> {
  /** Tells entries apart as long as the screen is open; the first one of the stored list is 0. */
  id: number | string
}

interface Rules {
  /** The agent's storage key. */
  key: string
  /** What is stored when none is left. */
  empty?: '[]' | ''
  /** The applied filter was deleted: a list that was named by it goes on to another view. */
  leave?: () => void
}

/** The agent's own filters of a list, by name; `SavedFilterList.vue` and `SaveFilterDialog.vue` show them. */
export function savedFilters<Conditions>({ key, empty = '[]', leave }: Rules) {
  type Entry = FilterEntry<Conditions>

  const filters = shallowReactive({
    entries: [] as readonly Entry[],
    /** The filter that was applied last, as long as it can be updated. */
    applied: undefined as Entry['id'] | undefined,

    load(text = storage.get<string>(key)): void {
      filters.applied = undefined
      filters.entries = read(text).map(({ name, value }, id) => ({ id, name, value }))
    },

    /** A new filter joins the end; it is not applied by that. */
    add(name: string, value: Conditions): boolean {
      const id = `id-${Date.now()}-${Math.floor(Math.random() * 1_000)}`
      return store([...filters.entries, { id, name, value }])
    },

    /** Gives the applied filter another name and other conditions. */
    update(name: string, value: Conditions): boolean {
      const { applied } = filters
      return store(filters.entries.map((entry) => (entry.id === applied ? { ...entry, name, value } : entry)))
    },

    remove(id: Entry['id']): boolean {
      const removed = store(filters.entries.filter((entry) => entry.id !== id))
      if (removed && filters.applied === id) {
        // Or the next save would offer to update what is no longer there.
        filters.applied = undefined
        leave?.()
      }
      return removed
    },
  })

  /** The list shows what is stored: a change that can't be kept isn't made. */
  function store(entries: readonly Entry[]): boolean {
    const records = entries.map(({ name, value }) => ({ name, value }))
    const stored = storage.set(key, records.length ? JSON.stringify(records) : empty)
    if (stored) filters.entries = entries
    if (stored) showDone()
    else showFailed()
    return stored
  }

  function read(text: string | null): SavedFilter<Conditions>[] {
    try {
      const records: unknown = JSON.parse(text || '[]')
      return Array.isArray(records) ? (records as SavedFilter<Conditions>[]) : []
    } catch (error) {
      console.error(`The saved filters ${key} can't be read`, error)
      return []
    }
  }

  return filters
}

export type SavedFilters<Conditions> = ReturnType<typeof savedFilters<Conditions>>
