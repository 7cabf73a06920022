import { Main_MultiLang } from '@/www/i18n/main'
import type { Refusal } from './editBlock'

/** A list that holds `most` entries, by its `name` on the screen. */
export interface LimitedList<Values> {
  /** The `name` of its control. */
  field: string
  name: string
  most: number
  of: (values: Values) => readonly unknown[]
}

/**
 * The first list that is too long: colleagues may have added to it while it was edited here. One that was stored with more
 * can keep them.
 */
export function refuseFull<Values>(
  values: Values,
  stored: Values | undefined,
  lists: readonly LimitedList<Values>[] = [],
): Refusal | undefined {
  const full = lists.find(
    ({ most, of }) => of(values).length > Math.max(most, stored ? of(stored).length : 0),
  )
  return full && { field: full.field, text: Main_MultiLang.getLngStr('list_full', full.name, full.most) }
}
