import { contentType, msgType } from '@/contract/enums'
import { readSetting } from '../settings/records'
import type { Store } from '../store/store'

const SHORTEST = 5

const WROTE = `SELECT 1 FROM messages WHERE visitorid = ? AND id < ? AND msgtype = ${msgType.visitormsg}
  AND contenttype = ${contentType.txt} AND length(json_extract(content, '$.content')) >= ? LIMIT 1`

/** How long a message must be to settle the language: a "hi" tells little, and where nobody looks any will do. */
export const leastTelling = (store: Store): number => (readSetting(store, 'lngdetect').enable ? SHORTEST : 1)

/** Whether an earlier message has settled the language of a visitor already. */
export const hasTold = (store: Store, visitorid: string, before = Number.MAX_SAFE_INTEGER): boolean =>
  store.statement(WROTE).get(visitorid, before, leastTelling(store)) !== undefined

/** Whether the visitor's language was settled by more than the browser, which then has no more say in it. */
export function isLearnt(store: Store, visitorid: string): boolean {
  const { enable, deflang } = readSetting(store, 'lngdetect')
  return (enable === 1 || deflang !== 'auto') && hasTold(store, visitorid)
}
