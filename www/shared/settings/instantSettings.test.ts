/*
 * Holds back the answers of three overlapping saves of one field and releases them in order, to
 * check what is shown after each.
 */
import { expect, it } from 'vitest'
import { useInstantSettings } from './instantSettings'

it('shows a change at once and goes back to what is stored when the newest one fails', async () => {
  const answers: ((stored: boolean) => void)[] = []
  const { values, load, set } = useInstantSettings<{ size: number }>(
    () => new Promise((resolve) => answers.push(resolve)),
  )
  load({ size: 1 })
  const changes = [set('size', 2), set('size', 3), set('size', 4)]
  expect(values.value).toEqual({ size: 4 })
  const shown = []
  for (const [n, stored] of [true, false, false].entries()) {
    answers[n]!(stored)
    await changes[n]
    shown.push(values.value?.size)
  }
  // The first two answers leave 4 standing, as a newer change is pending; the last failure falls
  // back to 2, the only value stored.
  expect(shown).toEqual([4, 4, 2])
})
