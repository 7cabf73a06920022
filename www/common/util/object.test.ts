/*
 * Checks reading, writing and reshaping plain records and building trees from flat rows, mostly by
 * whole-result comparison. The key test passes one record through every step, so the order of its
 * calls matters.
 */
import { expect, it } from 'vitest'
import { toTreeData } from './json'
import { clear, getValue, remove, rename, select, serialize } from './object'

// A step must be the record's own key, so the inherited `constructor` gives null instead of a
// function's name.
it.each([
  ['a.b', false, 2],
  ['A', false, null],
  ['A', true, { b: 2 }],
  ['a.x.y', false, null],
  ['constructor.name', false, null],
  ['', false, null],
])('reads the path "%s" (ignoring case: %s)', (path, ignoreCase, value) => {
  expect(getValue({ a: { b: 2 } }, path, ignoreCase)).toEqual(value)
})

// The null entry is skipped while false is written, and brackets are encoded along with the key
// they belong to.
it('writes lists and records into a query', () => {
  expect(serialize({ a: [1, 2], b: { c: 'x&y' }, none: null, off: false })).toBe(
    'a%5B0%5D=1&a%5B1%5D=2&b%5Bc%5D=x%26y&off=false',
  )
  expect(serialize({})).toBe('')
})

it('selects, renames, removes and clears keys', () => {
  const record: Record<string, unknown> = { a: 1, b: 0, c: '', d: null }
  expect(select(record, ['a', 'x'])).toEqual({ a: 1, x: undefined })
  rename(record, 'a', 'e')
  // `b` holds 0, which `rename` leaves in place, so no `f` appears below.
  rename(record, 'b', 'f')
  expect(remove(record)).toEqual({ b: 0, e: 1 })
  expect(remove(record, 'b')).toEqual({ e: 1 })
  expect(clear(record)).toEqual({ e: '' })
})

// Row 2 comes before its parent, and its text '1' still finds the number 1; no row has the id 9,
// so row 3 becomes a root.
it('builds trees and takes orphans for roots', () => {
  const list = [
    { id: 2, pid: '1' },
    { id: 1, pid: 0 },
    { id: 3, pid: 9 },
  ]
  expect(toTreeData(list, 'id', 'pid', 'children')).toEqual([
    { id: 1, pid: 0, children: [{ id: 2, pid: '1' }] },
    { id: 3, pid: 9 },
  ])
})
