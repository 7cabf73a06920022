import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import {
  numberState,
  whatsAppProvider,
  type NumberHealth,
  type WhatsAppAccount,
  type WhatsAppProvider,
  type WhatsAppSender,
} from '@/contract/whatsApp'
import type { NumberBinding } from '@/contract/whatsAppRequests'
import {
  accountOf,
  bindAccount,
  changeAccount,
  knownName,
  type NewAccount,
} from '@/cloud/channels/accounts/accounts'
import type { Desk, Office } from '../../office'
import { heldNumber, numberHealth } from '@/cloud/channels/platformStandIn/whatsApp'
import type { Store } from '@/cloud/ground/store/store'

const kind = accessway.whatsapp

/** What is kept of a number beside the account itself. Its `apptype` is the provider, its `openappid` the channel. */
interface NumberDetails {
  /** As the provider told it last. */
  health?: NumberHealth
  expireddate?: number
  apihost?: string
}

/** Numbers that were there before their provider was known count as ChatApp's. */
const OF_PROVIDER = `FROM bound_accounts WHERE kind = ${kind}
  AND CASE apptype WHEN 0 THEN ${whatsAppProvider.chatApp} ELSE apptype END = @platform
  AND (instr(lower(appname), lower(@name)) > 0 OR instr(appid, @digits) > 0)`

interface Wanted {
  platform: WhatsAppProvider
  /** A part of the name, or of the number. */
  name: string
}

/** Numbers are kept as their digits, so that they are found in whatever form they are typed, or a part of them. */
export const digitsOf = (typed: string): string => typed.replace(/^(\+|00(?=\d{8}))/, '') || typed

/** A page of the numbers that are bound at a provider, the newest first. */
export function listNumbers(
  store: Store,
  { page, size, ...wanted }: Wanted & { page: number; size: number },
): { list: WhatsAppAccount[]; count: number } {
  const values = { ...wanted, digits: digitsOf(wanted.name) }
  const { count } = store.statement(`SELECT count(*) AS count ${OF_PROVIDER}`).get(values) as {
    count: number
  }
  const rows = store
    .statement(
      `SELECT appid, appname, openappid, createtime, details ${OF_PROVIDER}
       ORDER BY createtime DESC, appid LIMIT @size OFFSET @from`,
    )
    .all({ ...values, size, from: (page - 1) * size }) as (WhatsAppSender & {
    createtime: number
    details: string
  })[]
  const list = rows.map(({ details, ...row }) => {
    const { health, expireddate = 0 } = JSON.parse(details) as NumberDetails
    return { state: numberState.available, errmsg: '', ...row, ...health, expireddate }
  })
  return { list, count }
}

/** All numbers of a provider, to choose from. */
export const listSenders = (store: Store, wanted: Wanted): WhatsAppSender[] =>
  store
    .statement(`SELECT appid, appname, openappid ${OF_PROVIDER} ORDER BY appname, appid`)
    .all({ ...wanted, digits: digitsOf(wanted.name) }) as WhatsAppSender[]

export function bindNumber(desk: Desk, binding: NumberBinding): void {
  const { store } = desk
  const account = accountIn(store, binding)
  const { expireddate, ...health } = heldNumber(desk, binding.appid)
  store.write(() => {
    const isBound =
      accountOf(store, kind, binding.appid) ??
      (account.openappid &&
        store
          .statement(`SELECT 1 FROM bound_accounts WHERE kind = ${kind} AND openappid = ?`)
          .get(account.openappid))
    if (isBound) throw new ServiceError('app_is_exist')
    const details: NumberDetails = { ...account.details, health, expireddate }
    bindAccount(desk, desk.agent.id, { ...account, kind, apptype: binding.platform, details })
  })
}

function accountIn(store: Store, binding: NumberBinding): Omit<NewAccount, 'kind'> {
  const { appid } = binding
  switch (binding.platform) {
    case whatsAppProvider.chatApp: {
      const { spaceid, accesskeyid, accesskeysecret } = binding
      // ChatApp tells the name; its stand-in makes one of the number, unless that was here before.
      const appname = knownName(store, kind, appid) ?? `WhatsApp ${appid.slice(-4)}`
      return { appid, appname, openappid: spaceid, secrets: { accesskeyid, accesskeysecret } }
    }
    case whatsAppProvider.yCloud: {
      const { wabaid, wabaname, apikey } = binding
      return { appid, appname: wabaname, openappid: wabaid, secrets: { apikey } }
    }
    case whatsAppProvider.infobip: {
      const { appname, apikey, apihost } = binding
      return { appid, appname, openappid: '', secrets: { apikey }, details: { apihost } }
    }
  }
}

/** Asks the provider how a number is, and keeps the answer. */
export function checkNumber(office: Office, appid: string): NumberHealth {
  const health = numberHealth(office.store, appid)
  changeAccount(office, kind, appid, { details: { health } satisfies NumberDetails })
  return health
}
