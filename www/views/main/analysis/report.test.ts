/*
 * Sends a whole answer, a part and another whole one through the same `shown`, so each step relies
 * on the state before it: `partBy` merges into `found`, `by` replaces it.
 */
import { expect, it } from 'vitest'
import { reportFigures } from './report'

it('keeps nothing of the answer before a whole one, and all else beside a part', async () => {
  const { shown, by, partBy } = reportFigures<string, { list: number[]; thirds?: string[] }>()
  await by(() => Promise.resolve({ code: 1, list: [1], thirds: ['an account'] }))('opened')
  await partBy(() => Promise.resolve({ code: 1, list: [2] }))('by week')
  expect(shown.found).toMatchObject({ list: [2], thirds: ['an account'] })
  await by(() => Promise.resolve({ code: 1, list: [3] }))('back')
  expect(shown).toMatchObject({ found: { list: [3] }, query: 'back' })
  expect(shown.found).not.toHaveProperty('thirds')
})
