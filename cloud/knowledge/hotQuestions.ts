import type { Store } from '../store/store'
import { listRobots } from '../robots/robots'
import { readSetting, saveSetting } from '../settings/records'

/** Takes the questions that are gone out of those that AI employees offer first. */
export function dropLostQuestions(store: Store): void {
  const found = store.statement('SELECT 1 FROM faqs WHERE id = ?')
  for (const { id: robotid } of listRobots({ store })) {
    const start = readSetting(store, 'dialog_start', robotid)
    if (start.hottype !== 0) continue
    const hotlist = start.hotlist.filter(({ id }) => found.get(id))
    if (hotlist.length < start.hotlist.length)
      saveSetting(store, 'dialog_start', { ...start, hotlist }, robotid)
  }
}
