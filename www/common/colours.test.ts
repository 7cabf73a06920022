/*
 * Checks which letters `themeStyle` picks on a company's colour and on its pale tint.
 */
import { expect, it } from 'vitest'
import { themeStyle } from './colours'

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

// The first share that reads well wins: 100 and 90 fail for #0B8276, while white passes at none
// and gets the last resort, 30.
it.each([
  ['#0B8276', 'color-mix(in srgb, #0B8276 80%, #1f2329)'],
  ['#6435C9', '#6435C9'],
  ['#fff', 'color-mix(in srgb, #fff 30%, #1f2329)'],
])('writes in %s as %s, which can be read on its tint', (colour, letters) => {
  expect(themeStyle(colour)['--letters']).toBe(letters)
})
