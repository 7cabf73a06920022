/*
 * Runs two saves that overlap and checks which `since` each request rests on. Fake timers decide
 * when a save counts as waiting, and `answer` decides which one goes on.
 */
import { expect, it, vi } from 'vitest'
import { goOnAfter, restingOn, restOf } from './joined'

it('lets what a save sends rest on what it has read, and nothing else that is sent meanwhile', async () => {
  vi.useFakeTimers()
  const answers = new Map<number, () => void>()
  const ask = (request: number) => {
    const since = restOf(request)
    return new Promise<number | undefined>((resolve) => answers.set(request, () => resolve(since)))
  }
  const answer = (request: number) => {
    // Comes before the answer resolves, so that the save is sending again when it asks its second
    // question.
    goOnAfter(request)
    answers.get(request)!()
  }
  /** Two requests, one after the other. */
  const save = (since: number, first: number, second: number) =>
    restingOn(since, async () => [await ask(first), await ask(second)])

  const slow = save(5, 1, 2)
  // Lets the pause run out: the save now waits, so request 3 belongs to none.
  vi.runAllTimers()
  expect(restOf(3)).toBeUndefined()
  const quick = save(6, 4, 7)
  vi.runAllTimers()
  // Moves the older save to the end of the list, so request 2 rests on 5 although the save with 6
  // began later.
  answer(1)
  await vi.waitFor(() => expect(answers.has(2)).toBe(true))
  answer(4)
  await vi.waitFor(() => expect(answers.has(7)).toBe(true))
  vi.runAllTimers()
  expect(restOf(8)).toBeUndefined()
  for (const request of [2, 7]) answer(request)
  expect(await Promise.all([slow, quick])).toEqual([
    [5, 5],
    [6, 6],
  ])
  expect(restOf(9)).toBeUndefined()
  vi.useRealTimers()
})
