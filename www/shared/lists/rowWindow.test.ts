/*
 * Checks which rows are drawn at a scroll position, and that the room above and below makes up for
 * the others.
 */
import { describe, expect, it } from 'vitest'
import { rowWindow } from './rowWindow'

const even = () => 10

describe('a hundred rows of ten pixels in a window of fifty', () => {
  // At 500 the pixels from 480 to 570 have to be covered, 20 beyond the window on both sides: 48
  // rows end by 480, and row 56 reaches 570.
  it.each([
    ['the top', 0, { start: 0, end: 7 }],
    ['the middle', 500, { start: 48, end: 57 }],
    ['the end', 950, { start: 93, end: 100 }],
    ['a wish beyond the end', Infinity, { start: 93, end: 100 }],
  ])('draws a screenful and its margin at %s', (_place, top, rows) => {
    const found = rowWindow(100, even, top, 50, 20)
    expect(found).toMatchObject(rows)
    expect(found.above).toBe(found.start * 10)
    expect(found.below).toBe((100 - found.end) * 10)
  })
})

it('draws all of a short list, and nothing of an empty one', () => {
  expect(rowWindow(3, even, Infinity, 50, 20)).toEqual({ start: 0, end: 3, above: 0, below: 0 })
  expect(rowWindow(0, even, 0, 50, 20)).toEqual({ start: 0, end: 0, above: 0, below: 0 })
})

it('follows rows of different heights', () => {
  const heights = [100, 10, 10, 10, 300]
  // Row 0 ends at 100, before 105, and is left out; rows 1 to 3 reach 130, past the 125 needed.
  expect(rowWindow(5, (index) => heights[index]!, 105, 20, 0)).toEqual({
    start: 1,
    end: 4,
    above: 100,
    below: 300,
  })
})
