import { expect, it } from 'vitest'
import { scaleFor } from './scale'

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
