import { reactive } from 'vue'

/** Counts shown on menu entries and, under `notice`, on the bell. */
export const badges = reactive<Record<string, number>>({})

export const badgeText = (count = 0): string => (count > 99 ? '99+' : count > 0 ? String(count) : '')
