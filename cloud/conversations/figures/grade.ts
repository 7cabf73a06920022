import type { Store } from '@/cloud/ground/store/store'
import { readSetting } from '@/cloud/ground/settings/records'

/** How much was said in a conversation, from a visit without one to the best. */
export const sessionType = { visit: 0, miss: 1, general: 2, good: 3, best: 4 } as const

interface Least {
  vmin: number
  omin: number
}

/** Grades an ended conversation by the company's rules: the best grade of which it reaches both numbers. */
export function gradeOf(store: Store, vcount: number, ocount: number): number {
  const rules = readSetting(store, 'chatsessiontype')
  const reaches = ({ vmin, omin }: Least) => vcount >= vmin && ocount >= omin
  if (reaches(rules.best)) return sessionType.best
  if (reaches(rules.good)) return sessionType.good
  return reaches(rules.normal) ? sessionType.general : sessionType.miss
}
