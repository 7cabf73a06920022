import type { SettingValue } from '@/contract/settings'
import { Settings_loginlim_MultiLang } from '@/www/i18n/main/settings/security/loginrestrictions'
import { publish } from '@/www/common/requests/api'
import { isIP } from '@/www/common/util/validate'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { securitySettings } from './securitySettings'

const settings = securitySettings('JSLoginRestrictions.initCallback')

/** The page that limits from where agents may sign in, as the host calls it by name. */
export const JSLoginRestrictions = publish('JSLoginRestrictions', { initCallback: settings.arrive })

export const useLoginRestrictions = settings.use

/** An address, or all from one to another. */
export type AddressEntry = SettingValue<'loginlimit'>['trustips'][number]

const segmentOf = (address: string) => address.slice(0, address.lastIndexOf('.'))

/** What keeps an entry out of a list whose `others` are there already. */
export function refuseEntry(
  { ipstart, ipend }: AddressEntry,
  others: readonly AddressEntry[],
): Refusal | undefined {
  const { getLngStr } = Settings_loginlim_MultiLang
  if (!isIP(ipstart)) return { field: 'first.0', text: getLngStr('loginlim_16') }
  if (!isIP(ipend)) return { field: 'last.0', text: getLngStr('loginlim_16') }
  if (segmentOf(ipstart) !== segmentOf(ipend)) return { field: 'last.0', text: getLngStr('loginlim_17') }
  const isThere = others.some((other) => other.ipstart === ipstart && other.ipend === ipend)
  return isThere ? { field: 'first.0', text: getLngStr('loginlim_18') } : undefined
}
