/*
 * Checks the text helpers with tables of input and expected result, plus a few direct calls for
 * the ends of a text and for JSON. The inputs lean towards the edges: null, empty text, missing
 * values and carried digits.
 */
import { describe, expect, it } from 'vitest'
import { format, getNext, hasSpecialSymbol, isEndWith, isJSON, isStartWith } from './string'

// Places are filled in turn, so {0} becomes {1} and then b. A place without a value stays, and
// `$&` is inserted literally.
describe('format', () => {
  it.each([
    ['{0}-{1}-{0}', ['a', 'b'], 'a-b-a'],
    ['{0} {1}', ['a'], 'a {1}'],
    ['{0}', [31, 'unused'], '31'],
    ['{0}', ['$& $1'], '$& $1'],
    ['{0}', ['{1}', 'b'], 'b'],
  ])('fills %s with %o', (template, values, text) => {
    expect(format(template, ...values)).toBe(text)
  })
})

it('tests both ends of a text', () => {
  expect(isStartWith('Hello', 'hE', true)).toBe(true)
  expect(isStartWith('Hello', 'hE')).toBe(false)
  expect(isStartWith(null, '')).toBe(false)
  expect(isEndWith('Hello', 'lO', true)).toBe(true)
  expect(isEndWith('Hello', '')).toBe(true)
  expect(isEndWith('lo', 'Hello')).toBe(false)
})

// For A009 the zeros 00 are kept and 9 becomes 10, hence A0010. In A000 the last zero counts as
// the number, giving A001.
it.each([
  ['A001', 'A002'],
  ['A99', 'A100'],
  ['A009', 'A0010'],
  ['007', '008'],
  ['A000', 'A001'],
])('follows %s with %s', (code, next) => expect(getNext(code)).toBe(next))

// The record fails because only texts are parsed.
it('tells JSON texts from others', () => {
  expect(['{"a":1}', '{a:1}', '', { a: 1 }].map(isJSON)).toEqual([true, false, false, false])
})

it.each([
  ['Li_雷-9?？—', false],
  ['', false],
  [null, false],
  ['Li Lei', true],
  ['a<b', true],
  ['😀', true],
])('looks for special symbols in %s', (name, found) => expect(hasSpecialSymbol(name)).toBe(found))
