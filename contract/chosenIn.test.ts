/*
 * Checks that comma-joined text is read back into choices, even where these hold commas.
 */
import { expect, it } from 'vitest'
import { chosenIn } from './chosenIn'

it.each([
  ['', []],
  ['sofa', ['sofa']],
  ['sofa,table', ['sofa,table']],
  ['sofa,chair', ['sofa', 'chair']],
  ['sofa,table,sofa,table', ['sofa,table', 'sofa', 'table']],
  ['sofa,sofa', undefined],
  ['sofa,', undefined],
  ['sof', undefined],
])('reads "%s" as %j', (text, chosen) => {
  // Each choice is used at most once, so "sofa,sofa" reaches place 5, not 10.
  expect(chosenIn(['sofa,table', 'sofa', 'table', 'chair'], text)).toEqual(chosen)
})
