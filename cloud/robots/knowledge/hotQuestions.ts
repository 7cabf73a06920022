/*
 * Brings the copies of questions in the `dialog_start` settings up to date with the `faqs` table,
 * owner by owner.
 */
import type { Store } from '@/cloud/ground/store/store'
import { ownersOf, readSetting, saveSetting } from '@/cloud/ground/settings/records'

/** After questions were changed or deleted, AI employees offer first what they say now. */
export function renewHotQuestions(store: Store): void {
  const wording = store.statement('SELECT question FROM faqs WHERE id = ?').pluck()
  for (const robotid of ownersOf(store, 'dialog_start')) {
    const start = readSetting(store, 'dialog_start', robotid)
    if (start.hottype !== 0) continue
    // Keeps the order, takes the present wording, and drops entries whose question no longer
    // exists.
    const hotlist = start.hotlist.flatMap((hot) => {
      const question = wording.get(hot.id) as string | undefined
      return question === undefined ? [] : { ...hot, question }
    })
    // Settings are saved only if something differs.
    if (JSON.stringify(hotlist) !== JSON.stringify(start.hotlist))
      saveSetting(store, 'dialog_start', { ...start, hotlist }, robotid)
  }
}
