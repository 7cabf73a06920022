import { keptValue } from '@/contract/customerValues'
import { msgType } from '@/contract/enums'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { canHold } from './fields'
import { changeCustomer } from './records'

const KNOWN = `SELECT c.*, v.remark AS name FROM visitors v LEFT JOIN customers c ON c.visitorid = v.visitorid
  WHERE v.visitorid = ?`

/** What the company knows of a visitor, by the keys of customer fields; a nickname is no name. */
export const knownOfCustomer = (store: Store, visitorid: string) =>
  store.statement(KNOWN).get(visitorid) as Readonly<Record<string, string | null | undefined>>

const SAID = `SELECT 1 FROM sessions s JOIN messages m ON m.sessionid = s.sessionid
  WHERE s.visitorid = ? AND m.msgtype IN (${msgType.visitormsg}, ${msgType.collectmsg}) AND instr(lower(m.content), lower(?))
  LIMIT 1`

/** Whether the company calls a visitor by another name than any that they gave: agents find them by it. */
export function hasOwnName(store: Store, visitorid: string): boolean {
  const { name } = knownOfCustomer(store, visitorid)
  return Boolean(name) && !store.statement(SAID).get(visitorid, name)
}

/**
 * What visitors tell of themselves, by the keys of customer fields, fills what the company doesn't know yet, and takes the
 * place of what they told `before`. What a field can't hold stays where it was told.
 */
export function learnOfCustomer(
  office: Office,
  visitorid: string,
  told: Record<string, string>,
  before: readonly Record<string, string>[] = [],
): void {
  const { store } = office
  const known = knownOfCustomer(store, visitorid)
  const isNews = ([key, value]: [string, string]) =>
    value && (!known[key] || before.some((one) => one[key] === known[key])) && canHold(store, key, value)
  const given = Object.entries(told).map(([key, text]): [string, string] => [key, keptValue(key, text)])
  const fields = Object.fromEntries(given.filter(isNews))
  if (Object.keys(fields).length) changeCustomer(office, SERVICE, { visitorid, fields })
}
