import { shallowRef } from 'vue'
import type { GroupRule } from '@/contract/session'
import { storage } from '@/www/shared/config/storage'

const KEY = 'diygroup'

export const MOST_GROUPS = 10

/** A list of conversations that an agent defines by rules. */
export interface CustomGroup {
  id: string
  name: string
  /** "#" and six lower-case hex digits. */
  iconcolor: string
  rules: GroupRule[]
}

export const customGroups = shallowRef<CustomGroup[]>([])

export function loadCustomGroups(): void {
  const stored = storage.get<CustomGroup[]>(KEY)
  customGroups.value = Array.isArray(stored) ? stored : []
}

/** False when the groups could not be stored; the former ones then stay in force. */
export function storeCustomGroups(groups: CustomGroup[]): boolean {
  const stored = storage.set(KEY, groups)
  if (stored) customGroups.value = groups
  return stored
}
