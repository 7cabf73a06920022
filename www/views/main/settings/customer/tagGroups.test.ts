/*
 * Checks the numbers `placed` gives after a drop; 999 marks the dropped item, whose old number
 * must not count, and a lone item starts at 100,000.
 */
import { expect, it } from 'vitest'
import { placed } from './tagGroups'

it.each([
  ['between two', [100_000, 999, 200_000], 1, [100_000, 150_000, 200_000]],
  ['first', [999, 200_000], 0, [100_000, 200_000]],
  ['last', [100_000, 999], 1, [100_000, 200_000]],
  ['where there is no room', [100_000, 999, 100_001], 1, [100_000, 200_000, 300_000]],
  ['alone', [7], 0, [100_000]],
])('numbers what is dropped %s', (_where, before, at, after) => {
  expect(
    placed(
      before.map((seq) => ({ seq })),
      at,
    ).map(({ seq }) => seq),
  ).toEqual(after)
})
