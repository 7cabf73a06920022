/*
 * Runs `Turns` on the real event loop, awaiting `setImmediate` to let it go round once. One test
 * orders work that overfills a slice and checks who came first; the other compares how long the
 * pauses between slices last.
 */
import { setImmediate as turn } from 'node:timers/promises'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Turns } from './turns'

it('lets other work in between, serves first who asks for little, each in turn, and survives what fails', async () => {
  const failures: unknown[] = []
  const turns = new Turns((error) => failures.push(error))
  const done: string[] = []
  const busy = (name: string) => () => {
    // Longer than the 5 ms of a slice, so no second piece fits in after it.
    const end = performance.now() + 6
    while (performance.now() < end);
    done.push(name)
  }
  turns.add(() => {
    throw new Error('broken')
  })
  for (const name of ['a', 'b', 'c', 'd']) turns.add(busy(name), 'office')
  expect(done).toEqual([])
  await turn()
  await turn()
  expect(done.length).toBeLessThan(3)
  // Even if `office` has the next turn, `home` has the one after it, so `new` comes before `d`.
  turns.add(busy('new'), 'home')
  turns.add(busy('short'), 'office', true)
  while (done.length < 6) await turn()
  expect(done.indexOf('short')).toBeLessThan(done.indexOf('c'))
  expect(done.indexOf('new')).toBeLessThan(done.indexOf('d'))
  expect(failures).toHaveLength(1)
})

it('lets in more of those at the door while somebody among them is awaited', async () => {
  // Each reading goes 6 ms on, past a whole slice, so `a` and `b` need a run each with a pause
  // between.
  let time = 0
  vi.spyOn(performance, 'now').mockImplementation(() => (time += 6))
  onTestFinished(() => void vi.restoreAllMocks())
  const roundsBetween = async (isAwaiting: boolean) => {
    const turns = new Turns(console.error, () => isAwaiting)
    const done: string[] = []
    for (const name of ['a', 'b']) turns.add(() => done.push(name), name)
    let rounds = 0
    for (; done.length < 2; rounds++) await turn()
    return rounds
  }
  expect(await roundsBetween(true)).toBeGreaterThan(5 * (await roundsBetween(false)))
})
