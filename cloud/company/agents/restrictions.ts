import { liesBetween } from '@/contract/addresses'
import { liesInAny } from '@/contract/places/regions'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Office } from '../../office'
import { placeOf } from '@/cloud/ground/place'
import { settingRecords } from '@/cloud/ground/settings/forPages'
import { readSetting } from '@/cloud/ground/settings/records'
import { listRoles } from './rights'

/**
 * Refuses a sign-in from where the agent's role may not. The super administrator gets in from everywhere, and so does
 * everybody whose place isn't known, or a wrong setting could lock out the whole company.
 */
export function demandAllowedOrigin({ store }: Office, agentid: number, ip: string): void {
  const { enable, roles, areas, trustips, untrustips } = readSetting(store, 'loginlimit')
  if (!enable) return
  const { roleid, isadmin } = store.first(
    store.query.selectFrom('agents').select(['roleid', 'isadmin']).where('id', '=', agentid),
  )!
  if (isadmin || !roles.includes(roleid)) return

  const isIn = (list: typeof trustips) => list.some(({ ipstart, ipend }) => liesBetween(ip, ipstart, ipend))
  if (isIn(untrustips)) throw new ServiceError('loginip_error')
  if (isIn(trustips) || !areas.length) return
  const { country, province, city } = placeOf(ip)
  if (country && !liesInAny([country, province, city], areas)) throw new ServiceError('loginarea_error')
}

export const securityOperations = answers('hostSecurity', {
  securityReady: (desk, wanted) => ({
    roles: listRoles(desk).map(({ id, rolename, isadmin }) => ({ id, rolename, isadmin })),
    params: settingRecords(desk, wanted, { all: true }),
  }),
})
