/*
 * Checks how `foundPlace` writes an address for several page languages. The language is read from
 * the document at each call, so a test just sets `lang` and the hook after it resets it.
 */
import { afterEach, beforeAll, expect, it } from 'vitest'
import { foundPlace } from './foundPlace'
import { loadPlaceNames } from './placeName'

const page = document.documentElement
// `loadPlaceNames` returns early on a Chinese page, so another language has to stand while it
// loads.
beforeAll(async () => {
  page.lang = 'en'
  await loadPlaceNames()
  page.lang = ''
})
afterEach(() => (page.lang = ''))

it.each([
  ['越南 河内', 'Việt Nam'],
  ['广东深圳', 'Guangdong Shenzhen'],
  ['内蒙古呼和浩特', 'Inner Mongolia Hohhot'],
  ['中国 广东省 深圳市', 'Trung Quốc Guangdong Shenzhen'],
  ['香港', 'Hong Kong'],
  ['Portland, OR', 'Portland, OR'],
  ['火星', '火星'],
  ['', ''],
])('says where %s is', (found, shown) => {
  expect(foundPlace(found)).toBe(found)
  // Countries turn Vietnamese, but Chinese provinces and cities take their Latin names.
  page.lang = 'vi'
  expect(foundPlace(found)).toBe(shown)
})

it('says it in traditional signs where the page does, and calls countries as its lists do', () => {
  page.lang = 'zh-TW'
  expect(
    ['广东深圳', '中国 辽宁省 沈阳市', '美国 加利福尼亚', '台湾', '意大利 罗马'].map(foundPlace),
  ).toEqual(['廣東深圳', '中國 遼寧省 瀋陽市', '美國 加利福尼亞', '台灣', '義大利 羅馬'])
})
