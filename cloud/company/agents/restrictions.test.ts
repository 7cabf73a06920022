/*
 * Tries the sign-in limits by address and region on three agents. Each case lays its own limits
 * over a rule that names the roles of mia and boss, then signs all three in from the same address.
 * Only mia may be refused: boss is an administrator, and leo's role isn't in the rule.
 */
import { expect, it } from 'vitest'
import type { SettingValue } from '@/contract/settings'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { signIn } from './signIn'

const NANJING = '114.114.114.114'
const ABROAD = '8.8.8.8'

const one = (ip: string) => [{ ipstart: ip, ipend: ip }]

it.each([
  ['blocked although trusted', { untrustips: one(NANJING), trustips: one(NANJING) }, NANJING, 1038],
  [
    'blocked by a range that runs backwards',
    { untrustips: [{ ipstart: '008.8.8.9', ipend: '8.8.8.1' }] },
    ABROAD,
    1038,
  ],
  ['from another country', { areas: ['中国'] }, ABROAD, 1039],
  ['from another province', { areas: ['广东省', '美国'] }, NANJING, 1039],
  ['from a province', { areas: ['江苏省'] }, NANJING, undefined],
  ['trusted', { areas: ['中国'], trustips: one(ABROAD) }, ABROAD, undefined],
  ['beside what is blocked', { untrustips: one('8.8.8.80') }, ABROAD, undefined],
  ['from an unknown place', { areas: ['中国'] }, '192.168.0.7', undefined],
  ['over the newer protocol', { untrustips: one(ABROAD) }, '2001:db8::1', undefined],
])('lets agents of a limited role in or not: %s', async (_, limits, ip, code) => {
  const desk = await startDesk({ agents: { mia: {}, boss: { isadmin: 1 }, leo: {} } })
  const { office } = desk
  const roleOf = (name: string) =>
    office.store.first(
      office.store.query.selectFrom('agents').select('roleid').where('id', '=', desk.as(name).id),
    )!.roleid
  const roles = [roleOf('mia'), roleOf('boss')]
  const rule: SettingValue<'loginlimit'> = {
    enable: 1,
    roles,
    areas: [],
    trustips: [],
    untrustips: [],
    ...limits,
  }
  saveSetting(office.store, 'loginlimit', rule)
  const from = async (name: string) => {
    const request = { accountid: 100001, name, password: desk.passwordOf(name) }
    // Success becomes undefined and a refusal its code, so the results compare directly.
    const refusal = await signIn(office, request, ip).then(
      () => undefined,
      (error: { code: number }) => error.code,
    )
    return refusal
  }
  expect([await from('mia'), await from('boss'), await from('leo')]).toEqual([code, undefined, undefined])
  // The same limits, switched off, must let mia in.
  saveSetting(office.store, 'loginlimit', { ...rule, enable: 0 })
  expect(await from('mia')).toBeUndefined()
})
