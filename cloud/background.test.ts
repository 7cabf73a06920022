/*
 * Makes one round fail twice and then recover, checking that it is still run after failing and
 * that a repeated error is logged once.
 */
import { expect, it } from 'vitest'
import { startDesk } from './testing/startDesk'

it('goes on with a round after it failed, and tells of the same failure once', async () => {
  const log: unknown[] = []
  let isFull = true
  let left = 3
  const desk = await startDesk({
    log: { error: (message, error) => void log.push([message, String(error)]) },
    area: {
      rounds: [
        {
          name: 'tidying',
          every: 3_600_000,
          run() {
            if (isFull) throw new Error('disk is full')
            return --left > 0
          },
        },
      ],
    },
  })
  await desk.pass(1)
  await desk.pass(1)
  expect(log).toEqual([['tidying', 'Error: disk is full']])
  isFull = false
  // --left gives 2, 1, 0, so this single pass has to call run three times.
  await desk.pass(1)
  expect(left).toBe(0)
})
