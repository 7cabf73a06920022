/*
 * Checks formatTime for unknown, negative and fractional lengths, and for more than 99 minutes.
 */
import { expect, it } from 'vitest'
import { formatTime } from './formatTime'

it.each([
  [undefined, '00:00'],
  [NaN, '00:00'],
  [-3, '00:00'],
  [59.9, '00:59'],
  [6_000, '100:00'],
])('writes %s seconds as %s', (seconds, text) => {
  expect(formatTime(seconds)).toBe(text)
})
