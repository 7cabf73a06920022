/*
 * Checks which company pages a screen offers, what their addresses tell and when they are opened.
 * Settings reach the code through the shared config, which is read only when `setPage` or
 * `addressOf` runs, so each test merges what it needs before calling these.
 */
import { beforeAll, expect, it } from 'vitest'
import type { DataAccessPage } from '@/contract/dockingPage'
import type { Session } from '@/contract/session'
import { Main_MultiLang } from '@/www/i18n/main'
import { mergeConfig } from '@/www/shared/config/config'
import { addressOf, companyPages } from './companyPages'

const page = (changes: Partial<DataAccessPage> = {}): DataAccessPage => ({
  id: 1,
  title: 'Orders',
  url: 'https://shop.example/orders',
  modules: [1],
  params: [],
  state: 1,
  ...changes,
})
const session = {
  visitorid: 'v1',
  nickname: 'A&B',
  country: '中国',
  province: '',
  city: '杭州',
  accessway: 100,
  pagerefer: 'https://www.baidu.com/s?wd=oak%20table',
  extra: 'x&operatorid=1',
} as Session

beforeAll(() => Main_MultiLang.load('cn'))

// Facts follow the order of the list in `companyPages.ts`, not that of `params`, and unknown names
// drop out. An empty province leaves no second space, and a missing `appid` is still told, with an
// empty value.
it.each([
  [{}, 0, ''],
  [
    { url: 'https://shop.example/?a=1', params: ['source', 'visitorid'] },
    1,
    '&secret=k3y&visitorid=v1&source=100',
  ],
  [{ params: ['area', 'name', 'unknown'] }, 0, '?name=A%26B&area=%E4%B8%AD%E5%9B%BD%20%E6%9D%AD%E5%B7%9E'],
  [
    { params: ['extra', 'keyword', 'appid'] },
    0,
    '?keyword=%E7%99%BE%E5%BA%A6%20-%20oak%20table&appid=&extra=x%26operatorid%3D1',
  ],
] as const)('tells the page %o what it asks for', (changes, enabled, query) => {
  mergeConfig({ DataAccessSecretEnable: enabled, DataAccessSecret: 'k3y' })
  const asked = page(changes as Partial<DataAccessPage>)
  expect(addressOf(asked, session)).toBe(asked.url + query)
})

it('shows the pages of its screen that are on the web', () => {
  const pages = [
    page(),
    page({ modules: [3, 5] }),
    page({ state: 0 }),
    page({ url: 'file:///etc/passwd' }),
    page({ url: '' }),
  ]
  mergeConfig({ DataAccessPages: JSON.stringify(pages) })
  const tabs = companyPages(1)
  tabs.setPage(session)
  expect(tabs.pages).toEqual([page()])

  // One matching screen is enough: the page for 3 and 5 comes in through 5.
  const ofSeveral = companyPages(1, 5)
  ofSeveral.setPage(session)
  expect(ofSeveral.pages).toEqual([page(), page({ modules: [3, 5] })])
})

it('loads no page anew while the conversation is open: somebody may be typing there', () => {
  const pages = [page({ params: ['name'] }), page({ id: 2, url: 'https://shop.example/points' })]
  mergeConfig({ DataAccessPages: JSON.stringify(pages), DataAccessSecretEnable: 0 })
  const tabs = companyPages(1)
  tabs.setPage({ ...session, sessionid: 's1' })
  tabs.activateTab(1)
  // Visitor and session are the same as before, so this returns early and the new name isn't taken
  // up.
  tabs.setPage({ ...session, sessionid: 's1', nickname: 'Ann' })
  tabs.activateTab(0)
  expect([...tabs.opened]).toEqual([
    [0, 'https://shop.example/orders?name=A%26B'],
    [1, 'https://shop.example/points'],
  ])

  tabs.setPage({ ...session, sessionid: 's2', nickname: 'Ann' })
  // A new session empties the map; only the active tab, 0, is opened again, now with the new name.
  expect([...tabs.opened]).toEqual([[0, 'https://shop.example/orders?name=Ann']])
})
