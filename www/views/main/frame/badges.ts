import { reactive } from 'vue'
import { parseInt } from '@/www/common/util/number'

/** Counts shown on menu entries and, under `notice`, on the bell. */
export const badges = reactive<Record<string, number>>({})

export const badgeText = (count = 0): string => (count > 99 ? '99+' : count > 0 ? String(count) : '')

const counted = { lmcount: 'leavemsg', wocount: 'workorder', nscount: 'notice' } as const

/** Takes new counts from the host; those that the record lacks stay. */
export function noticeUpdate(counts: { [Name in keyof typeof counted]?: number | string }): void {
  for (const [name, badge] of Object.entries(counted)) {
    const count = counts[name as keyof typeof counted]
    if (count !== undefined) badges[badge] = parseInt(count)
  }
}
