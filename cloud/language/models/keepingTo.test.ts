import { expect, it } from 'vitest'
import { keepsTo } from './keepingTo'

it.each([
  ['Delivery costs 12 euros.', 'Delivery costs just 12 euros!', true],
  ['Delivery costs 12 euros.', 'Delivery costs twenty-five euros.', false],
  ['Delivery costs 12 euros.', 'Delivery costs vingt euros.', false],
  ['满299元包邮。', '购物满二百九十九元就包邮哦！', true],
])('of %s takes %s: %s', (answer, words, isTaken) => {
  expect(keepsTo({ answer, beside: [] }, words)).toBe(isTaken)
})
