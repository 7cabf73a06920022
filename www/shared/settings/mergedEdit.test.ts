/*
 * Checks the three-way join of an edit (`mine`), what it started from (`old`) and what is stored
 * by now (`now`). A table runs single values, records and lists through `mergedEdit`, and separate
 * tests cover fields bound together, plain lists and finding an opened entry again. Where both
 * sides changed the same thing, the edit is expected to stay and the clash to be reported.
 */
import { expect, it } from 'vitest'
import { mergedEdit, mergedList, withEntry } from './mergedEdit'

/** What an edit of `field` comes to once somebody else has saved; a clash is marked. */
function merged(mine: unknown, old: unknown, now: unknown, field = 'a') {
  // The value is wrapped as the one field of a record, as that is what `mergedEdit` takes. The
  // field name counts: `aiset` is never joined by parts.
  const { value, clashes } = mergedEdit({ [field]: mine }, { [field]: old }, { [field]: now })
  return clashes ? ['clash', value[field]] : value[field]
}

const one = { on: 0, text: 'a', hours: [1] }

// The columns are name, mine, old, now and the result. In 'texts' the keys line up as a, mine, b,
// c; b is dropped because the edit took it out and nobody else changed it, which leaves a, mine,
// c. Records without an id, field or name are matched by content, so one rewritten on both sides
// can't be paired and the whole list clashes.
it.each<[string, unknown, unknown, unknown, unknown]>([
  ['an untouched field', 1, 1, 2, 2],
  ['a field that both changed alike', 2, 1, 2, 2],
  ['a field that both changed', 2, 1, 3, ['clash', 2]],
  ['parts of a record', { ...one, on: 1 }, one, { ...one, hours: [1, 2] }, { ...one, on: 1, hours: [1, 2] }],
  [
    'the same part of a record',
    { ...one, text: 'b' },
    one,
    { ...one, text: 'c' },
    ['clash', { ...one, text: 'b' }],
  ],
  [
    'a record of another kind',
    { kind: 1, to: 5 },
    { kind: 0, to: 0 },
    { kind: 0, to: 3 },
    ['clash', { kind: 1, to: 5 }],
  ],
  ['a part that is gone', { x: 'a', y: '2' }, { x: 'a', y: '1' }, { y: '1' }, { y: '2' }],
  ['texts', ['a', 'mine'], ['a', 'b'], ['a', 'b', 'c'], ['a', 'mine', 'c']],
  [
    'texts in their order',
    ['mine', 'b', 'c'],
    ['a', 'b', 'c'],
    ['a', 'theirs', 'c'],
    ['mine', 'theirs', 'c'],
  ],
  ['the order of others', ['a', 'b', 'new'], ['a', 'b'], ['b', 'a'], ['b', 'a', 'new']],
  [
    'neighbours',
    [{ t: 'a' }, { t: 'mine' }],
    [{ t: 'a' }, { t: 'b' }],
    [{ t: 'theirs' }, { t: 'b' }],
    [{ t: 'theirs' }, { t: 'mine' }],
  ],
  ['the same record of a list', [{ t: 'mine' }], [{ t: 'a' }], [{ t: 'theirs' }], ['clash', [{ t: 'mine' }]]],
  ['texts that stand there twice', ['a', 'a', 'b'], ['a', 'a'], ['a', 'a', 'c'], ['a', 'a', 'b', 'c']],
  [
    'an edited entry that is gone',
    [{ id: 1, text: 'b' }],
    [{ id: 1, text: 'a' }],
    [],
    [{ id: 1, text: 'b' }],
  ],
  ['a deleted entry that others changed', [], [{ id: 1, text: 'a' }], [{ id: 1, text: 'b' }], ['clash', []]],
  [
    'rows with other numbers',
    [{ key: 1, text: 'a' }],
    [{ key: 1, text: 'a' }],
    [{ key: 7, text: 'a' }],
    [{ key: 1, text: 'a' }],
  ],
])('joins %s', (_name, mine, old, now, expected) => expect(merged(mine, old, now)).toEqual(expected))

it('keeps a model whole', () => {
  // Each string is split into platform and model. Joined by parts, 'ab' and 'ca' would give
  // platform c with model b, a pair that neither side chose.
  const [mine, old, now] = ['ab', 'aa', 'ca'].map(([platform, model]) => ({ platform, model }))
  expect(merged(mine, old, now, 'aiset')).toEqual(['clash', mine])
})

it('takes fields that belong together from one of both', () => {
  const old = { kind: 0, values: ['a'], name: 'n' }
  const join = (mine: object, now: object) =>
    mergedEdit({ ...old, ...mine }, old, { ...old, ...now }, [['kind', 'values']])
  // The changed `kind` binds `values` to it, and the edit touched neither, so both come from
  // `now`; `name` is joined alone.
  expect(join({ name: 'm' }, { kind: 1, values: [] })).toEqual({
    value: { kind: 1, values: [], name: 'm' },
    clashes: false,
  })
  // Here the edit changed `values`, so the pair clashes and `kind` goes back to 0 with it.
  expect(join({ values: ['a', 'b'] }, { kind: 1, values: [] })).toEqual({
    value: { ...old, values: ['a', 'b'] },
    clashes: true,
  })
  // With `kind` the same everywhere the pair isn't bound, and the two lists are joined entry by
  // entry.
  expect(join({ values: ['a', 'b'] }, { values: ['a', 'c'] }).value.values).toEqual(['a', 'b', 'c'])

  const [mine, place, now] = [
    { country: 'cn', province: 'gd', city: 'sz' },
    { country: 'cn', province: 'gd', city: 'fs' },
    { country: 'cn', province: 'zj', city: 'hz' },
  ]
  const bound = [
    ['province', 'city'],
    ['country', 'province', 'city'],
  ] as const
  // The country is unchanged, so only province and city are bound, and the edited city keeps its
  // own province.
  expect(mergedEdit(mine, place, now, bound)).toEqual({ value: mine, clashes: true })
  const abroad = { country: 'us', province: '', city: 'Boston' }
  expect(mergedEdit(place, place, abroad, bound).value).toEqual(abroad)
  // Now the country is bound too: Shenzhen's 'sz' must not end up under 'us'.
  expect(mergedEdit(mine, place, abroad, bound)).toEqual({ value: mine, clashes: true })
})

it('does to a list of by now what was ticked and taken out', () => {
  // 2 was taken out and 4 added here, while others added 3 and swapped the order. The moved list
  // leads as 2, 1, 3, then 4 follows and 2 drops out.
  expect(mergedList([1, 4], [1, 2], [2, 1, 3])).toEqual([1, 3, 4])
})

it('finds an entry again that a dialog was opened for, and adds the edit of one that is gone', () => {
  const [a, b, edited] = [{ t: 'a' }, { t: 'b' }, { t: 'edited' }]
  // The copies are other objects, so the entry can only be found by what it holds.
  const now = [{ t: 'new' }, { ...a }, { ...b }]
  expect(withEntry(now, a, edited)).toEqual([{ t: 'new' }, edited, b])
  expect(withEntry(now, a)).toEqual([{ t: 'new' }, b])
  expect(withEntry([b], a, edited)).toEqual([b, edited])
  expect(withEntry([b], a)).toEqual([b])
})
