/*
 * Checks that distribution rules survive editing: conditions go from their stored shape to the
 * edited one and back, are put into words, and targets are matched to the agents and groups of
 * today. The tests set the shared `company.thirds` or the config first, because the functions read
 * them when called.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { choosePath } from '@/www/shared/cascader/choice'
import { condition } from '@/www/shared/conditions/condition'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { mergeConfig } from '@/www/shared/config/config'
import { toEdit, toStore, wordsOf, type Rule } from './conditions'
import { company } from './distribution'
import { editRule } from './rules'

type Stored = Rule['conditions'][number]

const place = (value: string, sub_type: number): Stored => ({ match_type: 4, option: 3, sub_type, value })
const channel = (value: string): Stored => ({ match_type: 0, option: 2, sub_type: accessway.line, value })

// The third entry is what should be stored afterwards; without it, the condition must come back
// unchanged.
it.each<[string, Stored, Stored?]>([
  ['a province, without its kind', place('河北', 0)],
  ['a province with a city of the same name', place('吉林', 0)],
  ['the same city, with its kind', place('吉林市', 0)],
  ['a city', place('石家庄', 0)],
  ['another country', place('阿根廷', 1)],
  [
    'a text, without blanks around it',
    { match_type: 5, option: 1, sub_type: 0, value: ' en ' },
    { match_type: 5, option: 1, sub_type: 0, value: 'en' },
  ],
  ['the accounts that are still bound', channel('["shop","gone"]'), channel('["shop"]')],
  ['accounts with their names', channel('[{"appid":"shop","appname":"Shop"}]'), channel('["shop"]')],
])('stores a condition again as it was, once it was edited: %s', (_what, stored, expected = stored) => {
  // Only `shop` is bound, so `gone` is dropped from the stored accounts when they are read.
  company.thirds = [{ kind: accessway.line, appid: 'shop', appname: 'Shop' }]
  expect(toStore(toEdit(stored))).toEqual(expected)
})

it('names the accounts of a condition that only some of the channel meet, and tells that all were deleted', async () => {
  // `wordsOf` takes its words from both tables, so they must be loaded before it is called.
  await Promise.all([Main_MultiLang.load('en'), Settings_distribution_MultiLang.load('en')])
  const shop = { kind: accessway.line, appid: 'shop', appname: 'Shop' }
  const shown = (value: string) => wordsOf(channel(value)).at(-1)
  company.thirds = [shop]
  // `shop` is the only bound account, so naming the channel is enough. `gone` leaves no account at
  // all, which must not read as the whole channel.
  expect([shown('["shop"]'), shown('["gone"]')]).toEqual(['LINE', 'LINE (deleted account)'])
  company.thirds = [shop, { ...shop, appid: 'outlet', appname: 'Outlet' }]
  // With two accounts bound, one of them has to be named; both together are the whole channel
  // again.
  expect([shown('["shop"]'), shown('["shop","outlet"]')]).toEqual(['LINE · Shop', 'LINE'])
})

it('keeps the kind of a place that is chosen where another has the same name without it', () => {
  const chosen = (...way: string[]) => {
    // Built from a fresh choice, not through `toEdit`, so no stored name is carried along and
    // `toStore` has to work out the name.
    const value = choosePath(way.map((name) => ({ name })))
    return toStore(condition(4, 2, value)).value
  }
  // Without its kind, 吉林市 would read 吉林, the same as the province 吉林省, so the full name stays. 河北
  // fits just one place and is shortened; 北京 is listed once, as a province that is a single city.
  expect(chosen('中国', '吉林省', '吉林市')).toBe('吉林市')
  expect(chosen('中国', '青海省', '海南市')).toBe('海南市')
  expect(chosen('中国', '海南省')).toBe('海南省')
  expect(chosen('中国', '河北省')).toBe('河北')
  expect(chosen('中国', '北京', '北京市')).toBe('北京')
})

it('shows the agents of a rule in their groups of today, and leaves out who is gone', () => {
  mergeConfig({
    OperatorList: [{ id: 3, groupid: 1, operatorname: 'Mia' }] as never,
    GroupList: [{ id: 2, name: 'Sales' }],
  })
  // An `oid` of -1 means the whole group, and a `gid` of -1 leaves the group to be found from the
  // agent.
  const targets = [
    { gid: -1, oid: 3 },
    { gid: 2, oid: -1 },
    { gid: -1, oid: 4 },
    { gid: 5, oid: -1 },
  ]
  const rule = { id: 1, name: 'VIP', type: 0, conditions: [], targets, unmatch: 0 } as const
  // Agent 3 appears in group 1, where the config has Mia now. Agent 4 and group 5 are unknown, and
  // each leaves an empty list in its position.
  expect(editRule({ ...rule, conditions: [] }).targets).toEqual([
    [{ gid: '1', oid: '3' }],
    [{ gid: '2', oid: '' }],
    [],
    [],
  ])
})
