/*
 * Keeps the contacts in one table, keyed by phone number. Listing and export share one condition
 * and one way of filling its values, so a sheet holds what the list finds. Adding merges into a
 * known contact, while changing overwrites it. Neither tells the open windows; that is left to the
 * caller.
 */
import { ServiceError } from '@/contract/serviceError'
import type { WhatsAppContact } from '@/contract/whatsApp'
import type { ContactFilter, ContactQuery } from '@/contract/whatsAppRequests'
import { beginOfDay } from '@/cloud/ground/clock'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { digitsOf } from './accounts'

/**
 * An empty country or name filters nothing. The search uses instr rather than LIKE, so "%" and "_"
 * in a name are ordinary characters.
 */
const WANTED = `FROM whatsapp_contacts
  WHERE createtime >= @from AND createtime < @until AND (@country = '' OR country = @country)
  AND (@name = '' OR instr(lower(nickname), lower(@name)) > 0 OR instr(openid, @digits) > 0)`

/**
 * The end day is included: until is the beginning of the day after it and is compared with "<", so
 * the same day as start and end finds that whole day.
 */
const valuesOf = ({ create_start, create_end, country, name }: ContactFilter) => ({
  from: create_start === undefined ? 0 : beginOfDay(create_start),
  until: create_end === undefined ? Number.MAX_SAFE_INTEGER : beginOfDay(create_end, 1),
  country,
  name,
  digits: digitsOf(name),
})

/** A page of what is found, the newest first. */
export function listContacts(
  store: Store,
  { page, size, ...filter }: ContactQuery,
): { count: number; list: WhatsAppContact[] } {
  // The count ignores the page, so a page past the end has an empty list beside the full count.
  // Contacts added together share their createtime; the id settles their order, so pages neither
  // overlap nor skip.
  const values = valuesOf(filter)
  const { count } = store.statement(`SELECT count(*) AS count ${WANTED}`).get(values) as { count: number }
  const list = store
    .statement(`SELECT * ${WANTED} ORDER BY createtime DESC, id DESC LIMIT @size OFFSET @skipped`)
    .all({ ...values, size, skipped: (page - 1) * size }) as WhatsAppContact[]
  return { count, list }
}

export const everyContact = (store: Store, filter: ContactFilter): WhatsAppContact[] =>
  store
    .statement(`SELECT * ${WANTED} ORDER BY createtime DESC, id DESC`)
    .all(valuesOf(filter)) as WhatsAppContact[]

/**
 * The phone is stored as it stands here, so it must already be digits alone, or the same number
 * would become a second contact.
 */
interface NewContact {
  phone: string
  nickname?: string
  country?: string
}

/** Adds numbers; one that is known takes what is told of it now, and keeps the rest. */
export function addContacts({ store, clock }: Office, contacts: readonly NewContact[]): void {
  // One time serves the whole batch. A contact that is already known keeps its older createtime,
  // and so its place in the list.
  const now = clock.now().getTime()
  store.write(() => {
    const add = store.statement(
      `INSERT INTO whatsapp_contacts (openid, nickname, country, createtime) VALUES (?, ?, ?, ?)
       ON CONFLICT (openid) DO UPDATE SET
         nickname = coalesce(nullif(excluded.nickname, ''), nickname),
         country = coalesce(nullif(excluded.country, ''), country)`,
    )
    // The first of them is to stand on top of the list, and holds where one stands there twice.
    for (const { phone, nickname = '', country = '' } of contacts.toReversed())
      add.run(phone, nickname, country, now)
  })
}

export function changeContact(
  { store }: Office,
  { id, nickname, country }: Pick<WhatsAppContact, 'id' | 'nickname' | 'country'>,
): void {
  // Unlike adding, this also stores empty texts, so a nickname or country can be cleared. An id
  // that matches no row is an error.
  const { changes } = store
    .statement('UPDATE whatsapp_contacts SET nickname = ?, country = ? WHERE id = ?')
    .run(nickname, country, id)
  if (!changes) throw new ServiceError('param_error')
}
