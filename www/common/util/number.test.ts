/*
 * Pins down how numbers are read, rounded, calculated and written, mostly at the inputs where
 * plain floating-point arithmetic or a fallback would give something else.
 */
import { expect, it } from 'vitest'
import { add, ceil, floor, mul, padLeft, parseFloat, parseInt, toCurrency, toFixed } from './number'

// The fallback is for unreadable input only: "0" with fallback 5 stays 0.
it.each([
  ['08', 0, 8],
  ['12px', 0, 12],
  ['-7.9', 0, -7],
  ['0x1A', 0, 26],
  ['', 3, 3],
  [undefined, undefined, 0],
  ['0', 5, 0],
])('reads the whole number of %s, else %s', (value, fallback, number) => {
  expect(parseInt(value, fallback)).toBe(number)
})

it('reads decimal numbers', () => {
  expect(parseFloat('1.5e2px')).toBe(150)
  expect(parseFloat('Infinity', 4)).toBe(4)
  expect(parseFloat('-Infinity')).toBe(-Infinity)
})

it('rounds to fixed decimals', () => {
  // Zero and unreadable input give the number 0, not the text "0.00".
  expect([toFixed('2.5'), toFixed(0), toFixed('x'), toFixed(1, 3)]).toEqual(['2.50', 0, 0, '1.000'])
  // Plainly multiplied, 1.1 * 100 is slightly above 110 and would be raised to 1.11.
  expect([ceil(1.1), ceil(1.101), floor(4.35), floor(4.359, 1)]).toEqual(['1.10', '1.11', '4.35', '4.3'])
})

it('calculates decimals exactly', () => {
  expect([add(0.1, 0.2), add(1.1, 2.2, 3), mul(0.1, 0.2), mul(1.1, 3, 2.5)]).toEqual([0.3, 6.3, 0.02, 8.25])
})

it.each([
  [100000, undefined, '100,000'],
  ['100000.125', undefined, '100,000.125'],
  [2500.5, 2, '2,500.50'],
  [-1234567, undefined, '-1,234,567'],
  [999, undefined, '999'],
])('writes %s as currency', (value, digits, text) => expect(toCurrency(value, digits)).toBe(text))

it('pads and cuts to a width', () => {
  // Too long a value loses its front: 123 becomes 23.
  expect([padLeft(7, 2), padLeft(123, 2), padLeft('a', 3, ' ')]).toEqual(['07', '23', '  a'])
})
