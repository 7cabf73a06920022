/*
 * Holds `isIn` and the Node range in package.json to known answers, so a new range may need other
 * rows.
 */
import { expect, it } from 'vitest'
import { engines } from '@/package.json'
import { isIn } from './packages.mjs'

it.each([
  ['18.20.8', false],
  ['20.18.3', false],
  ['20.19.0', true],
  ['21.7.3', false],
  ['22.11.0', false],
  ['22.12.0', true],
  ['24.0.1', true],
])('knows whether Node %s runs all tools', (version, runs) => {
  expect(isIn(engines.node, version)).toBe(runs)
})
