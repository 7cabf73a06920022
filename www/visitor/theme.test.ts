/*
 * Checks the letters `themeStyle` puts on a colour; "navy" fits no written pattern, so it has to
 * be painted.
 */
import { expect, it } from 'vitest'
import { themeStyle } from './theme'

it.each([
  ['#F8B823', '#1f2329'],
  ['#fff', '#1f2329'],
  ['rgb(15, 205, 163)', '#1f2329'],
  ['#6435C9', '#fff'],
  ['#F03D3D', '#fff'],
  ['navy', '#fff'],
])('writes on %s in %s', (colour, letters) => {
  expect(themeStyle(colour)['--company-text']).toBe(letters)
})
