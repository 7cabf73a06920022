import { accessway, contentType, msgType } from '@/contract/enums'
import type { VisitorLanguage } from '@/contract/visitorLanguages'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { foreignLanguageIn, languageIn, writesOtherLetters } from './detect'

const SHORTEST = 5

/** Visitors' messages have a number of their own, and with it an index. */
const WROTE = `SELECT 1 FROM messages WHERE visitorid = ? AND clientmsgid <> '' AND id < ? AND msgtype = ${msgType.visitormsg}
  AND contenttype = ${contentType.txt} AND length(json_extract(content, '$.content')) >= ? LIMIT 1`

/** How long a message must be to settle the language: a "hi" tells little, and where nobody looks any will do. */
export const leastTelling = (store: Store): number => (readSetting(store, 'lngdetect').enable ? SHORTEST : 1)

/**
 * What a message tells, or else the company's own choice; by itself the browser tells the language of the web. `lng` is what the
 * customer's device speaks, as far as that is known.
 */
export function languageBy(
  store: Store,
  content: string,
  channel: number,
  lng = '',
): VisitorLanguage | undefined {
  const { enable, deflang, otherlang = 'en' } = readSetting(store, 'lngdetect')
  const usual = deflang !== 'auto' ? deflang : channel === accessway.web ? undefined : otherlang
  const told = writesOtherLetters(lng) ? foreignLanguageIn : languageIn
  return (enable ? told(content) : undefined) ?? usual
}

/** Whether an earlier message has settled the language of a visitor already. */
export const hasTold = (store: Store, visitorid: string, before = Number.MAX_SAFE_INTEGER): boolean =>
  store.statement(WROTE).get(visitorid, before, leastTelling(store)) !== undefined

/** Whether the visitor's language was settled by more than the browser, which then has no more say in it. */
export function isLearnt(store: Store, visitorid: string): boolean {
  const { enable, deflang } = readSetting(store, 'lngdetect')
  return (enable === 1 || deflang !== 'auto') && hasTold(store, visitorid)
}
