/*
 * Checks that a new `Hub` numbers its pushes above an earlier number, and that `resume` repeats
 * what was missed or answers false.
 */
import { expect, it } from 'vitest'
import { Hub } from './hub'
import { startDesk } from './testing/startDesk'

it('numbers pushes on after a restart of the service, and tells which were lost', async () => {
  const { office } = await startDesk()
  const before = 41
  const hub = new Hub(office.store)
  const heard: number[] = []
  const resume = (lastPush: number) => hub.resume('window', 1, (number) => heard.push(number), lastPush)
  expect(resume(before)).toBe(false)
  hub.toSid('window', 'JSMain.setMaxState', 1)
  hub.toSid('window', 'JSMain.setMaxState', 2)
  expect(heard[0]).toBeGreaterThan(before)

  // `splice(0)` also empties `heard`, so the next check sees only what `resume` sends again.
  const [first, second] = heard.splice(0)
  expect(resume(first!)).toBe(true)
  expect(heard).toEqual([second])
  expect(resume(before)).toBe(false)
})
