import { createHash, randomBytes } from 'node:crypto'
import { accessway } from '@/contract/enums'
import type { VisitorTable } from '../schema'
import { withPlainName } from './visitors'
import type { Office } from '../../../office'
import { companyOf } from '@/cloud/company/profile/shown'
import { visitorText } from '@/cloud/language/languages/visitorTexts'

const hashOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** Who a browser's token belongs to; with a channel, only somebody of that channel. */
export function findVisitor({ store }: Office, token: string, channel?: number): string | undefined {
  const { query } = store
  const found = store.first(
    query
      .selectFrom('visitor_keys')
      .innerJoin('visitors', 'visitors.visitorid', 'visitor_keys.visitorid')
      .select(['visitors.visitorid', 'accessway'])
      .where('hash', '=', hashOf(token)),
  )
  return found && (channel === undefined || found.accessway === channel) ? found.visitorid : undefined
}

/** The customer who writes to a WhatsApp account from a number. */
export const customerWith = ({ store }: Office, phone: string, appid: string): string | undefined =>
  store
    .statement(
      `SELECT visitorid FROM visitors WHERE accessway = ? AND appid = ? AND openid = ? AND openid <> ''`,
    )
    .pluck()
    .get(accessway.whatsapp, appid, phone) as string | undefined

/** Visitors who don't tell their name get one that tells them apart, in the language of the company: only agents read it. */
const nameFor = (office: Office, visitorid: string) =>
  visitorText('nickname', companyOf(office).language).replace('{0}', visitorid.slice(0, 4).toUpperCase())

/** Gives another browser the key to somebody who is known. */
export function addKey({ store }: Office, visitorid: string): string {
  const token = randomBytes(24).toString('base64url')
  store.run(store.query.insertInto('visitor_keys').values({ hash: hashOf(token), visitorid }))
  return token
}

type NewVisitor = Partial<VisitorTable> & Pick<VisitorTable, 'accessway'>

/** Makes somebody known who comes for the first time, with a token that only their browser keeps. */
export function addVisitor(office: Office, given: NewVisitor): { visitorid: string; token: string } {
  const { store, clock } = office
  const { visitorid = randomBytes(16).toString('hex') } = given
  return store.write(() => {
    const nickname = nameFor(office, visitorid)
    const row = { nickname, firstvisittime: clock.now().getTime(), ...withPlainName(given), visitorid }
    store.run(store.query.insertInto('visitors').values(row as VisitorTable))
    return { visitorid, token: addKey(office, visitorid) }
  })
}
