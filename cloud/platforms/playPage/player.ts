import { randomBytes } from 'node:crypto'
import { accessway } from '@/contract/enums'
import { deviceLanguage } from '@/contract/visitorLanguages'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { newestPlan } from '../baidu'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { addKey, addVisitor, customerWith, findVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { companyName } from '@/cloud/company/profile/shown'
import type { Office } from '../../office'

type Play = Extract<FromVisitorPage, { kind: 'play' }>

/**
 * Somebody plays a customer of a platform, under the name given now: the one with the phone number where the platform
 * goes by that, else the one of the token, or a new one.
 */
export function playCustomer(office: Office, { token = '', channel, nickname, lng, appid, phone }: Play) {
  const account = accountOn(office, channel, appid)
  const own = token && findVisitor(office, token, channel)
  const known = phone ? customerWith(office, phone, account.appid) : own
  if (!known) {
    return addVisitor(office, {
      ...account,
      accessway: channel,
      // The company's own pages can be tried with it.
      openid: phone ?? randomBytes(14).toString('hex'),
      nickname,
      lng: deviceLanguage(lng),
    })
  }
  changeVisitor(office, known, { nickname })
  return { visitorid: known, token: own === known ? token : addKey(office, known) }
}

/** The company's account to which they write. Without one the platform can be tried all the same. */
function accountOn(office: Office, channel: number, appid?: string): { appid: string; appname: string } {
  const accounts =
    channel === accessway.bdbcp ? [newestPlan(office.store)] : boundAccounts(office.store, channel)
  const bound = accounts.find((account) => account?.appid === appid) ?? accounts[0]
  return { appid: bound?.appid ?? '', appname: bound?.appname ?? companyName(office) }
}
