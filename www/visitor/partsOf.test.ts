/*
 * Cuts texts at a limit of ten and compares the pieces; the emoji row is eleven long, as an emoji
 * counts two.
 */
import { expect, it } from 'vitest'
import { partsOf } from './partsOf'

it.each([
  ['short', ['short']],
  ['first line\n  second', ['first line', '  second']],
  ['one two three four', ['one two', 'three four']],
  ['没有空格也能分成几条消息', ['没有空格也能分成几条', '消息']],
  ['123456789😀', ['123456789', '😀']],
])('parts %j where it can be read on', (text, parts) => {
  expect(partsOf(text, 10)).toEqual(parts)
})
