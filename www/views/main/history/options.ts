/*
 * Provides the entries of the check lists and finds the names for a text of joined ids. The lists
 * are functions, so names are looked up at each call and follow the language loaded then.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'

/** An entry of a check list; one that stands for two ids has both. */
export interface Option {
  id: string
  name: string
}

type MainKey = Parameters<typeof Main_MultiLang.getLngStr>[0]
type HistoryKey = Parameters<typeof History_MultiLang.getLngStr>[0]

const ofHistory = (entries: [id: string, key: HistoryKey][]) => (): Option[] =>
  entries.map(([id, key]) => ({ id, name: History_MultiLang.getLngStr(key) }))

export const scoreOptions = ofHistory([
  ['1', 'evaluate_1'],
  ['2', 'evaluate_2'],
  ['0', 'evaluate_3'],
])

export const leadOptions = ofHistory([
  ['1', 'clued_2'],
  ['0', 'clued_3'],
])

export const sessionTypeOptions = ofHistory([
  ['4', 'sessiontype_2'],
  ['3', 'sessiontype_3'],
  ['2', 'sessiontype_4'],
  ['1', 'sessiontype_5'],
  ['0', 'sessiontype_1'],
])

/**
 * Ids 2 and 3 share one entry, so they are chosen and named together.
 */
const engines: [id: string, key: MainKey][] = [
  ['2,3', 'refer_baidu'],
  ['4', 'refer_so'],
  ['5', 'refer_sogou'],
  ['6', 'refer_sm'],
  ['7', 'refer_bing'],
  ['8', 'refer_google'],
  ['9', 'refer_toutiao'],
]
export const engineOptions = (): Option[] =>
  engines.map(([id, key]) => ({ id, name: Main_MultiLang.getLngStr(key) }))

/** The options whose ids are all among the joined ones. */
function optionsIn(options: readonly Option[], ids: string): Option[] {
  // "2,3,7" matches the entries "2,3" and "7", but "2" alone does not match "2,3". An empty text
  // matches nothing.
  const chosen = ids.split(',')
  return options.filter(({ id }) => id.split(',').every((one) => chosen.includes(one)))
}

/**
 * Names come in the order of the options, not of the ids.
 */
export const namesOf = (options: readonly Option[], ids: string): string =>
  optionsIn(options, ids)
    .map(({ name }) => name)
    .join(',')
