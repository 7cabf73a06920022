/*
 * Checks the basic tests, walks, comparisons and copies of values that other helpers build on.
 * Besides results, it pins down side effects: which objects are shared, changed or returned as
 * they are.
 */
import { describe, expect, it, vi } from 'vitest'
import { _util } from '.'

const { copy, equal, extend, forEach, isEmpty, isObject, length } = _util

describe('isEmpty', () => {
  // A record whose fields are all undefined or functions counts as empty; a null field, tested
  // below, does not.
  it.each([undefined, null, '', [], {}, { a: undefined, b: () => 1 }])('takes %o for nothing', (value) => {
    expect(isEmpty(value)).toBe(true)
  })

  it.each([0, false, NaN, ' ', [undefined], { a: null }, new Date(), new Map(), () => 1])(
    'takes %o for a value',
    (value) => expect(isEmpty(value)).toBe(false),
  )
})

describe('forEach', () => {
  it('passes keys and indices first, and stops at false alone', () => {
    const seen: unknown[] = []
    forEach({ a: 1, b: 2 }, (key, value) => void seen.push([key, value]))
    // Returning 0 goes on and false stops, so 'z' is never reached.
    forEach('xyz', (index, letter) => {
      seen.push([index, letter])
      return index === 0 ? 0 : false
    })
    expect(seen).toEqual([
      ['a', 1],
      ['b', 2],
      [0, 'x'],
      [1, 'y'],
    ])
  })

  it('does nothing without a collection or a callback', () => {
    const callback = vi.fn<() => void>()
    forEach(null as string | null, callback)
    forEach([1], undefined as never)
    expect(callback).not.toHaveBeenCalled()
  })
})

describe('equal', () => {
  it.each([
    [{ a: [1, { b: 2 }] }, { a: [1, { b: 2 }] }, true],
    [{ a: 1 }, { a: 1, b: 2 }, false],
    [[1, 2], [2, 1], false],
    [[], {}, false],
    [1, '1', false],
    [NaN, NaN, false],
  ])('compares %o with %o', (a, b, outcome) => {
    expect(equal(a, b)).toBe(outcome)
    // Read through `_util` each time, since a destructured copy would keep its first value.
    expect(_util.prop_equal).toBe(outcome)
  })

  it('can ignore case, kind and order', () => {
    const list = ['b', 'a']
    // Ignoring case compares both sides as text, which is why 1 equals '1'.
    expect(equal({ a: 'X', b: 1 }, { a: 'x', b: '1' }, true)).toBe(true)
    expect(equal(list, ['a', 'b'], false, true)).toBe(true)
    // The caller's own list has been sorted in place.
    expect(list).toEqual(['a', 'b'])
  })
})

it('copies records and lists in depth and shares the rest', () => {
  const day = new Date()
  const source = { rows: [{ id: 1 }], day }
  const result = copy(source)
  result.rows[0]!.id = 2
  expect(source.rows[0]!.id).toBe(1)
  // A date is no plain record, so the copy holds the same instance.
  expect(result.day).toBe(day)
  expect(isObject(day)).toBe(false)
})

it('extends a record with copies, the later over the earlier', () => {
  const rows = [1]
  const target = { a: 0 }
  // The null is skipped, and the same target comes back changed.
  expect(extend(target, { a: 1, rows }, null, { a: 2 })).toBe(target)
  expect(target).toEqual({ a: 2, rows: [1] })
  expect((target as { rows?: unknown }).rows).not.toBe(rows)
  expect(extend([], { a: 1 })).toBeUndefined()
})

it('measures texts, lists and records', () => {
  // A number has no length, hence undefined, while null counts as 0.
  expect([null, 'abc', [1, 2], { a: 1 }, 5].map(length)).toEqual([0, 3, 2, 1, undefined])
})
