/*
 * Checks the end and steps of one axis, then of two together.
 */
import { expect, it } from 'vitest'
import { scaleFor, scalesFor } from './scale'

it.each([
  [[], 5],
  [[0, 0], 5],
  [[5], 5],
  [[6], 10],
  [[51, 3], 100],
  [[100], 100],
  [[1_001], 2_500],
])('ends the axis for %j at %i, in five steps of whole numbers', (values, max) => {
  const scale = scaleFor(values)
  expect(scale).toEqual({ max, interval: max / 5 })
})

it('measures both sides alike where both can be read so', () => {
  const highest = (...sides: number[][]) => scalesFor(sides).map(({ max }) => max)
  expect(highest([3, 51], [48])).toEqual([100, 100])
  // A shared scale would have steps of 200, which 12 doesn't reach, so that side keeps its own.
  expect(highest([900], [12])).toEqual([1_000, 25])
  expect(highest([], [48])[1]).toBe(50)
})
