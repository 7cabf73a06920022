/*
 * Pins the limits that allowedWidth sets for dragged columns.
 */
import { expect, it } from 'vitest'
import { allowedWidth } from './columns'

// At 1,000 pixels a third of the window wins over the left minimum of 400.
it.each([
  ['left', 500, 1_000, 1_000 / 3],
  ['left', 300, 1_500, 400],
  ['left', 900, 1_500, 500],
  ['right', 50, 1_000, 200],
  ['right', 5_000, 1_000, 5_000],
] as const)('gives the %s column dragged to %d in a window of %d pixels %d', (side, width, room, allowed) => {
  expect(allowedWidth(side, width, room)).toBeCloseTo(allowed)
})
