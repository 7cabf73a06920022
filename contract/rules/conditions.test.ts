/*
 * Checks stored rules from their raw form to the final yes or no: a row is translated by
 * `readMatchRule` or `readCampaignRules`, and `meets` then holds the result against a visitor.
 * Both tables share one visitor, so their expectations depend on its pages, place and variables.
 * The tests between them build places of their own, for provinces and cities that are easily
 * confused. No condition is compared in its translated form, only by whom it lets through.
 */
import { describe, expect, it } from 'vitest'
import { china__area } from '../places/areas'
import { languageNames } from '../visitorLanguages'
import { readCampaignRules, type CampaignRule } from './campaignRules'
import { liesInAny } from '../places/regions'
import { meets, type Circumstances } from './conditions'
import { readMatchRule, type MatchRule } from './matchRules'

const shop = 'https://shop.test'
/**
 * The landing page is percent-encoded, so "/沙发" is found only because `fits` decodes both sides.
 * `chatPage` is left out on purpose of the rows on an unknown page: a missing subject fails
 * "contains" but passes "differs".
 */
const visitor: Circumstances = {
  account: { kind: 113, appid: 'wa-1' },
  landingPage: [`${shop}/%E6%B2%99%E5%8F%91`, 'Sofas'],
  sourcePage: [''],
  place: ['中国', '广东省', '深圳市'],
  language: languageNames('big5'),
  secondsBrowsed: ['30'],
  pagesSeen: ['3'],
  pages: [[`${shop}/`], [`${shop}/sofa`], [`${shop}/cart`]],
  variables: { level: '12' },
}

/**
 * Here `option` counts from 0 for "contains" to 5 for "filled". Campaign rules number the same
 * comparisons differently: there 1 is "equals" and 3 is "contains".
 */
const rule = (match_type: number, option: number, value: string, sub_type = 0): MatchRule => ({
  match_type,
  sub_type,
  option,
  value,
})
/**
 * The text begins with "{", which is how `placesIn` tells a tree from a bare name.
 */
const area = (...json: object[]) => JSON.stringify({ name: '', json })

describe('stored match rules', () => {
  it.each<[string, MatchRule, boolean]>([
    ['an account by its id', rule(0, 2, '["wa-1"]', 113), true],
    ['an account by its record', rule(0, 2, '[{"appid":"wa-1","appname":"WA"}]', 113), true],
    ['the same id on another channel', rule(0, 2, '["wa-1"]', 114), false],
    ['a damaged list of accounts', rule(0, 2, 'wa-1', 113), false],
    ['a page by its address as people read it', rule(1, 0, '/沙发'), true],
    ['a page by its title, whatever the case', rule(1, 2, 'sofas'), true],
    ['a page that neither address nor title names', rule(1, 1, 'Sofas'), false],
    ['a page that is not known', rule(2, 0, shop), false],
    ['a page that is not known and is no other', rule(2, 3, shop), true],
    ['no source', rule(3, 4, ''), true],
    ['any source', rule(3, 5, ''), false],
    ['a bare province', rule(4, 2, '广东'), true],
    ['a bare city', rule(4, 2, '深圳'), true],
    ['another country', rule(4, 3, '埃及', 1), true],
    [
      'a city in the tree',
      rule(4, 0, area({ name: '中国', children: [{ name: '广东省', children: [{ name: '深圳市' }] }] })),
      true,
    ],
    [
      'a tree in escaped text',
      rule(4, 0, JSON.stringify({ name: '', json: encodeURIComponent('[{"name":"中国"}]') })),
      true,
    ],
    [
      'other cities in the tree',
      rule(4, 1, area({ name: '中国', children: [{ name: '广东省', children: [{ name: '广州市' }] }] })),
      true,
    ],
    ['one of several languages', rule(5, 0, 'en,big5'), true],
    ['the other Chinese', rule(5, 0, 'zh-CN'), false],
    ['a typed language', rule(5, 2, 'zh-Hant-HK'), true],
    ['a language by its name', rule(5, 0, '中文繁体'), true],
    ['a language by its name in English', rule(5, 2, 'Traditional Chinese'), true],
    ['a language by the name of several', rule(5, 2, '中文'), true],
    ['another language by its name', rule(5, 0, '越南语'), false],
    ['no kind that is known', rule(9, 0, 'x'), false],
  ])('%s', (_name, stored, expected) => {
    // With a single condition "all" and "any" come to the same, so a row tests nothing but its own
    // rule.
    expect(meets({ need: 'all', list: [readMatchRule(stored)] }, visitor)).toBe(expected)
  })
})

it('finds everybody in a province of which all cities are chosen, wherever they are there', () => {
  const cities = (province: string) => china__area.find(({ name }) => name === province)!.cities
  const chosen = ['重庆', '广东省'].map((name) => ({
    name,
    children: cities(name).map((city) => ({ name: city })),
  }))
  // With all its cities chosen, a province shrinks to the way ["中国", "广东省"], with no third level
  // to compare. That is why a visitor whose city is empty still fits below; a list of single
  // cities would miss them. Two provinces don't make up the country, so "中国" itself isn't
  // shortened and Hunan stays outside.
  const condition = readMatchRule(rule(4, 0, area({ name: '中国', children: chosen })))
  const isThere = (...place: string[]) => meets({ need: 'all', list: [condition] }, { place })
  expect(isThere('中国', '重庆', '重庆市')).toBe(true)
  expect(isThere('中国', '广东省', '')).toBe(true)
  expect(isThere('中国', '湖南省', '长沙市')).toBe(false)
})

it('tells a city from the province of its name', () => {
  const jilin = [{ name: '吉林省', children: [{ name: '吉林市' }] }]
  const chosen = readMatchRule(rule(4, 0, area({ name: '中国', children: jilin })))
  const isThere = (place: string[]) => meets({ need: 'all', list: [chosen] }, { place })
  const [jilinCity, changchun] = [
    ['中国', '吉林省', '吉林市'],
    ['中国', '吉林省', '长春市'],
  ]
  // A way is compared level by level, so "吉林市" is held against the visitor's city and not against
  // the province that shares its name. Changchun therefore fails at the third level.
  expect([jilinCity, changchun].map((place) => isThere(place!))).toEqual([true, false])
  expect([jilinCity, changchun].map((place) => liesInAny(place!, ['吉林市']))).toEqual([true, false])
  // The bare "吉林" has no ending to say which one is meant, so it must also find those who are
  // merely in the province.
  for (const region of ['吉林省', '吉林', '中国']) expect(liesInAny(changchun!, [region])).toBe(true)
  expect(liesInAny(['中国', '北京', ''], ['北京市'])).toBe(true)
  expect(liesInAny(['中国', '香港', '香港'], ['香港'])).toBe(true)
})

describe('stored campaign rules', () => {
  const steps = (...list: [number, string][]) =>
    JSON.stringify(list.map(([option, value]) => ({ option, value })))
  // Limits are tried at their edge: 30 seconds are not above 30, while 3 pages are at least 3 and
  // 12 still lies in "10 - 12". Level 12 is above 9 only as a number, since as texts "12" would
  // sort before "9". For the steps, "/sofa/" equals "/sofa" once the last slash is dropped, and
  // the cart must be the very next page.
  it.each<[string, CampaignRule, boolean]>([
    ['more than the seconds on the page', { type: 3, value: 30 }, false],
    ['at least the pages seen', { type: 4, value: 3 }, true],
    ['a place', { type: 2, value: '深圳' }, true],
    ['pages one after the other', { type: 6, value: steps([1, `${shop}/sofa/`], [3, 'cart']) }, true],
    ['pages with another between', { type: 6, value: steps([1, shop], [3, 'cart']) }, false],
    ['any page', { type: 7, option: 3, value: 'cart' }, true],
    ['a page that was never opened', { type: 7, option: 4, value: 'cart' }, false],
    ['a variable as a number', { type: 8, field: 'level', option: 7, value: '9' }, true],
    ['a variable between two', { type: 8, field: 'level', option: 11, value: '10 - 12' }, true],
    ['steps that are damaged', { type: 6, value: '[' }, false],
    ['a variable that is not set', { type: 8, field: 'name', option: 5, value: '' }, true],
  ])('%s', (_name, stored, expected) => {
    expect(meets(readCampaignRules(0, [stored]), visitor)).toBe(expected)
  })

  it('need all or any of them, and hold for everybody when there are none', () => {
    const rules = [
      { type: 4, value: 3 },
      { type: 4, value: 4 },
    ]
    // The visitor saw 3 pages, so the first rule holds and the second doesn't: mode 0 needs both,
    // mode 1 is content with one.
    expect([0, 1].map((mode) => meets(readCampaignRules(mode, rules), visitor))).toEqual([false, true])
    // Mode 1 relies on the early return in `meets`, because `some` on an empty list is false.
    expect([0, 1].map((mode) => meets(readCampaignRules(mode, []), {}))).toEqual([true, true])
  })
})
