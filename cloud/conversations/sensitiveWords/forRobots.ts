import { WordFinder } from './wordFinder'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'

const CAUGHT = `SELECT words FROM robot_word_rules rule WHERE state <> 0 AND (scope = 0 OR EXISTS
  (SELECT 1 FROM robots_of_word_rules WHERE ruleid = rule.id AND robotid = ?)) ORDER BY id DESC`

/** The words that an AI employee catches. */
export const sensitiveWordsOf = (store: Store, robotid: number): string[] =>
  (store.statement(CAUGHT).pluck().all(robotid) as string[]).flatMap((words) => JSON.parse(words) as string[])

/** What an AI employee hears of a text with sensitive words, and what it can say about them; no text where it is stopped. */
export function checkWords(
  store: Store,
  robotid: number,
  asked: string,
): { text: string; phrases: string[] } {
  const { enabled, mode, msgs } = readSetting(store, 'reception_senrule', robotid)
  const finder = new WordFinder(enabled ? sensitiveWordsOf(store, robotid) : [])
  const places = [...finder.find(asked)]
  if (!places.length) return { text: asked, phrases: [] }
  const signs = Array.from({ length: asked.length }, (_, place) => asked[place]!)
  if (mode === 1) for (const [from, to] of places) signs.fill('*', from, to)
  return { text: mode === 0 ? '' : signs.join(''), phrases: msgs }
}

/** What agents read of a text that it hears: stars where it does, and what it stops, as they shall see why. */
export const withStars = (store: Store, robotid: number, said: string): string =>
  checkWords(store, robotid, said).text || said
