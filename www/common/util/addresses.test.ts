/*
 * Pins down by example how escaped text, search words, address parts and contact data are read,
 * above all where the input is malformed or ambiguous.
 */
import { describe, expect, it } from 'vitest'
import { getSearchWord, isBaidu, isSo } from '@/contract/visits/searchEngines'
import * as common from './common'

describe('percent-encoding', () => {
  // A lone surrogate, on which encodeURIComponent would throw, is written as U+FFFD; the number 0
  // becomes empty text.
  it.each([
    ["中 a+b!'()*", "%E4%B8%AD%20a%2Bb!'()*"],
    [0, ''],
    ['\ud800', '%EF%BF%BD'],
  ])('writes %s as %s', (text, escaped) => {
    expect(common.urlEncode(text)).toBe(escaped)
  })

  // A plus stays a plus here. Where the bytes aren't valid UTF-8, as with %E4 before a plus, the
  // escape gives the character of that code, ä.
  it.each([
    ['%E4%B8%AD+1', '中+1'],
    ['%E4+100%', 'ä+100%'],
    ['%u4e2d%D6', '中Ö'],
    [undefined, ''],
  ])('reads %s as %s', (escaped, text) => {
    expect(common.urlDecode(escaped)).toBe(text)
  })
})

describe('search engines', () => {
  // The "so" within microsoft and the host named in the query don't count.
  it('tells an engine by its label inside the host', () => {
    expect(isBaidu('https://www.Baidu.com')).toBe(true)
    expect(isBaidu('https://baidu.com/s')).toBe(false)
    expect(isSo('https://www.microsoft.com/?from=www.so.com')).toBe(false)
  })

  // In these queries a plus is a space. An empty parameter gives empty text, a missing one null;
  // %D6%D0%B9%FA is 中国 in GBK, and 'constructor' must not be found as an inherited property.
  it.each([
    ['baidu', 'https://www.baidu.com/s?wd=%E4%B8%AD%E5%9B%BD&rn=9', '中国'],
    ['baidu', 'https://www.baidu.com/s?wd=1&word=2', '2'],
    ['baidu', 'https://www.baidu.com/s?wd=%D6%D0%B9%FAabcd', '中国abcd'],
    ['baidu', 'https://www.baidu.com/s?wd=%25E4%25B8%25AD', '中'],
    ['baidu', 'https://www.baidu.com/s?wd=', ''],
    ['baidu', 'https://www.baidu.com/s?xwd=1', null],
    ['bing', 'https://cn.bing.com/search?q=c%2b%2b+中&pq=c', 'c++ 中'],
    ['google', 'https://www.google.com/search?q=100%25', '100%'],
    ['so', 'https://www.so.com/s?q=%u4e2d', '中'],
    ['constructor', 'https://www.so.com/s?q=1', null],
  ])('reads the words that %s got in %s', (engine, address, words) => {
    expect(getSearchWord(address, engine)).toBe(words)
  })
})

it('takes addresses apart', () => {
  expect(common.getLastUrl('https://x.cn:80/a/b?c=/d')).toBe('/a/b')
  expect(common.getLastUrl('https://x.cn')).toBe('https://x.cn')
  expect(common.getDomain('https://x.cn:80/a')).toBe('x.cn:80')
})

it('finds contact data in a text', () => {
  const text =
    'Tel 13800138000, +8613900139000; a.b@x-y.com.cn-c@d.io @no; wx: my_id-1 letters qq 12345, 012345'
  expect(common.getPhoneList(text)).toEqual(['13800138000'])
  expect(common.getEmailList(text)).toEqual(['a.b@x-y.com.cn', '-c@d.io'])
  expect(common.getWXList(text)).toEqual(['my_id-1'])
  // Neither 012345 nor the 12345 inside it is added.
  expect(common.getQQList(text)).toEqual(['12345'])
  expect(common.getQQList('1234 ')).toBeNull()
})
