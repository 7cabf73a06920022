/*
 * Checks the place names for Chinese, foreign, local and malformed addresses, the last two empty.
 */
import { expect, it } from 'vitest'
import { placeOf, placeText } from './place'

it.each([
  ['120.24.78.68', '广东深圳'],
  ['1.2.4.8', '北京'],
  ['8.8.8.8', '美国'],
  ['127.0.0.1', ''],
  ['no address', ''],
])('finds where %s lies', (ip, place) => {
  expect(placeText(placeOf(ip))).toBe(place)
})
