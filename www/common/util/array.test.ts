/*
 * Runs the list helpers on small lists, checking what they count as equal, what they leave out and
 * whether they change the list they get.
 */
import { describe, expect, it } from 'vitest'
import {
  concat,
  filter,
  group,
  indexOf,
  like,
  push,
  remove,
  removebykey,
  select,
  sort,
  unique,
} from './array'

const agents = [
  { id: 1, groupid: 7, name: 'Mia' },
  { id: 2, groupid: 8, name: 'Omar' },
  { id: 3, groupid: 7, name: 'Lin' },
]

describe('indexOf', () => {
  it.each([
    [agents, { id: 2 }, 1],
    [agents, { id: 2, groupid: 7 }, -1],
    [[{ name: 'x' }], { id: undefined }, -1],
    [[[1], [1, 2]], [1, 2], 1],
    [[1, 2], '2', -1],
    [null, 1, -1],
  ])('in %o of %o', (list, item, index) => expect(indexOf(list, item)).toBe(index))
})

it('sorts a copy and keeps the order of equals', () => {
  expect(sort(agents, 'groupid').map(({ id }) => id)).toEqual([1, 3, 2])
  // Descending turns the comparison round, not the list: 1 and 3 are equal in groupid and keep
  // their order.
  expect(sort(agents, 'groupid', 'desc').map(({ id }) => id)).toEqual([2, 1, 3])
  expect(agents[1]!.id).toBe(2)
})

it('filters strictly by one or several allowed values', () => {
  const ids = (list: { id: number }[]) => list.map(({ id }) => id)
  expect(ids(filter(agents, { groupid: 7, id: [1, 2] }))).toEqual([1])
  expect(ids(filter(agents, { groupid: 7 }, true))).toEqual([2])
  expect(filter(agents as { id: number | string }[], { id: '1' })).toEqual([])
  // An empty condition finds nothing, not everything.
  expect(filter(agents, {})).toEqual([])
  expect(ids(like(agents, { name: 'i' }))).toEqual([1, 3])
})

it('selects one field as values and several as records', () => {
  expect(select(agents, 'id')).toEqual([1, 2, 3])
  // The dotted name reads the nested value but stays whole as the key; a field that isn't there
  // gives null.
  expect(select([{ ip: { start: 1 }, x: 2 }], ['ip.start', 'none'])).toEqual([{ 'ip.start': 1, none: null }])
  expect(select(agents, [])).toBe(agents)
})

it('drops duplicates but none without a key value', () => {
  // Rows without an id never match, since indexOf finds no missing value: one of the two with id 1
  // and both others remain.
  expect(unique([{ id: 1, n: 1 }, { id: 1, n: 2 }, { n: 3 }, { n: 3 }], 'id')).toHaveLength(3)
  expect(
    unique(
      [
        [2, 1],
        [1, 2],
      ],
      undefined,
      true,
    ),
  ).toEqual([[1, 2]])
  expect(concat([1, 2], [2, 3])).toEqual([1, 2, 3])
})

it('groups by key fields in order of appearance', () => {
  expect(group(agents, 'groupid')).toEqual([
    { groupid: 7, group: [agents[0], agents[2]] },
    { groupid: 8, group: [agents[1]] },
  ])
  expect(group([], 'groupid')).toBeNull()
})

it('changes lists in place', () => {
  const ids = ['', '5', null, '6', '5', undefined]
  remove(ids)
  expect(ids).toEqual(['5', '6', '5'])
  // One match goes for each item: the first '5' is taken, the later one stays, and '9' changes
  // nothing.
  remove(ids, ['5', '9'])
  expect(ids).toEqual(['6', '5'])
  expect(push(ids, '7')).toBe(3)
  expect(push(ids, [])).toBe(ids)

  const rows = [{ id: 5 }, { id: 6 }, { id: null }]
  // The text '5' matches the number 5, but null matches nothing, so the row with null stays.
  removebykey(rows, 'id', ['5', null])
  expect(rows).toEqual([{ id: 6 }, { id: null }])
})
