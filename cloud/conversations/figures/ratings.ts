import type { Store } from '@/cloud/ground/store/store'
import { chatsIn } from './counted'
import { asked, type Wanted } from './wanted'

/** How often visitors chose a tag as they rated, told apart by 1 satisfied and 2 dissatisfied. */
export interface TagChoices {
  score: 1 | 2
  /** In the language in which the visitor saw it. */
  tag: string
  count: number
}

export function ratingTagChoices(store: Store, wanted: Wanted): TagChoices[] {
  const { where, values } = asked(store, wanted)
  return store
    .statement(
      `SELECT c.score, t.value AS tag, count(*) AS count
       FROM counted_chats c JOIN scores r ON r.sessionid = c.sessionid JOIN json_each(r.tags) t
       WHERE ${chatsIn(where, true)} AND c.score > 0 GROUP BY c.score, t.value ORDER BY count DESC, t.value`,
    )
    .all(values) as TagChoices[]
}
