/*
 * Checks that conditions of reception are stored as exact texts and survive being opened and
 * stored again. A fake transport supplies two web accounts, `store` wraps conditions into a
 * reception, and `forms` pairs each edited condition with its expected text.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { MatchRule } from '@/contract/rules/matchRules'
import { settingValue } from '@/contract/settings'
import { useTransport } from '@/www/common/requests/api'
import { loadEveryAccount } from '@/www/shared/conditions/boundAccounts'
import { condition } from '@/www/shared/conditions/condition'
import { openReception, storeReception } from './reception'

const shops = ['home', 'club'].map((appid) => ({ kind: accessway.web, appid, appname: `The ${appid}` }))
useTransport({
  invoke: async (_object, _operation, request) => {
    // Every request succeeds, but only the one for web accounts gets the shops; the others get
    // empty lists.
    const isWeb = (request as { api: string }).api.endsWith(`kind=${accessway.web}`)
    return { error_code: 0, data: { list: isWeb ? shops : [] } }
  },
  send: () => {},
})

const blank = openReception(settingValue('reception_basic', undefined))
/**
 * Kind 2 is needed, as `storeReception` leaves the rules out for other kinds.
 */
const store = (conditions: ReturnType<typeof condition>[]) =>
  storeReception({ ...blank, kind: 2, conditions }).target.rules as MatchRule[]

/**
 * Without children the key is missing altogether, which matters because the places are compared as
 * JSON text.
 */
const place = (name: string, ...children: object[]) => ({ name, id: name, ...(children[0] && { children }) })
const places = [place('中国', place('四川省', place('成都市')), place('西藏省')), place('泰国')]

/** Other programs read these texts too. */
const forms: [edited: ReturnType<typeof condition>, stored: string][] = [
  [
    condition(0, 2, { kind: accessway.web, appids: ['home'] }),
    String.raw`{"match_type":0,"option":2,"sub_type":100,"value":"[{\"appid\":\"home\",\"appname\":\"The home\"}]"}`,
  ],
  [condition(1, 3, ' /sofa '), '{"match_type":1,"option":3,"value":"/sofa"}'],
  [condition(2, 4, ''), '{"match_type":2,"option":4}'],
  [condition(3, 5, 'left over'), '{"match_type":3,"option":5}'],
  [
    condition(4, 0, places),
    `{"match_type":4,"option":0,"value":${JSON.stringify(`{"name":"成都市,西藏省,泰国","json":${JSON.stringify(places)}}`)}}`,
  ],
  [condition(5, 1, 'big5,en'), '{"match_type":5,"option":1,"value":"big5,en"}'],
]

it('stores whom an AI employee receives in the form that is read everywhere, and gives it back as it was', async () => {
  // The conditions hold only the id "home"; its stored name "The home" comes from the accounts
  // loaded here.
  await loadEveryAccount()
  const rules = store(forms.map(([edited]) => edited))
  // Compared as text so that the order of keys and left out values count too.
  expect(rules.map((rule) => JSON.stringify(rule))).toEqual(forms.map(([, stored]) => stored))
  const { conditions } = openReception({ ...storeReception(blank), target: { kind: 2, type: 0, rules } })
  expect(JSON.stringify(store(conditions))).toBe(JSON.stringify(rules))
})
