import { SERVICE } from '../chat/acts/by'
import type { Office } from '../office'
import { canHold } from './fields'
import { changeCustomer } from './records'

const KNOWN = `SELECT c.*, v.remark AS name FROM visitors v LEFT JOIN customers c ON c.visitorid = v.visitorid
  WHERE v.visitorid = ?`

/**
 * What visitors tell of themselves, by the keys of customer fields, fills what the company doesn't know yet. What a field
 * can't hold stays where it was told.
 */
export function learnOfCustomer(office: Office, visitorid: string, told: Record<string, string>): void {
  const { store } = office
  const known = store.statement(KNOWN).get(visitorid) as Record<string, unknown>
  const isNews = ([key, value]: [string, string]) => value && !known[key] && canHold(store, key, value)
  const fields = Object.fromEntries(Object.entries(told).filter(isNews))
  if (Object.keys(fields).length) changeCustomer(office, SERVICE, { visitorid, fields })
}
