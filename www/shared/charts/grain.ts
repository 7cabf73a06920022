import { howManyDays } from '@/www/common/util/date'
import { daysOf } from '@/www/shared/lists/dayRange'

/** How fine a trend is: by weeks, days or hours. */
export type Grain = '0' | '1' | '2'

const BY_DAY: Grain = '1'
/** Longer periods have more hours than a line can show. */
const MOST_DAYS_BY_HOUR = 30

export function hasHours(days: string): boolean {
  const range = daysOf(days)
  return !range || howManyDays(...range) < MOST_DAYS_BY_HOUR
}

/** What a trend goes on with in another period: a long one begins by days. Set it before the period is asked for. */
export const grainWithin = (days: string, grain: Grain): Grain => (hasHours(days) ? grain : BY_DAY)
