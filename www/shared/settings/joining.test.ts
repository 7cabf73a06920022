/*
 * Runs `joining` on a transport whose latest change is 5, to check which number a save rests on
 * and when overlapping reads count as done.
 */
import { expect, it } from 'vitest'
import { useTransport } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { restOf } from '@/www/common/requests/joined'
import { answerQuestion, isConfirmed } from '@/www/shared/prompts'
import { joining } from './joining'

it('goes on with what was read once its question is answered, and lets others send meanwhile', async () => {
  useTransport({ invoke: async () => undefined, send: () => {}, latestChange: async () => 5 })
  const { read, store } = joining(async () => true)
  expect(await read()).toBe(true)
  // The question is awaited before `restOf(2)` is called, so the 5 in the result shows that the
  // number outlasts the wait.
  const saving = store(async () => [await isConfirmed('?'), restOf(2)])
  // Runs while the question is still open: a request outside the save must not rest on its number.
  expect(restOf(1)).toBeUndefined()
  answerQuestion(true)
  expect(await saving).toEqual([true, 5])
})

it('goes on once the newest of several reads is drawn, since earlier ones may not be', async () => {
  useTransport({ invoke: async () => undefined, send: () => {}, latestChange: async () => 5 })
  const take = newestAnswer()
  const answers: ((text: string) => void)[] = []
  let shown = ''
  const { read } = joining(async () => {
    let isShown = false
    await take(new Promise<string>((resolve) => answers.push(resolve)), (text) => {
      shown = text
      isShown = true
    })
    return isShown
  })
  const reads = [read(), read()]
  // Both reads have already put their resolvers into `answers`, as the callback runs up to its
  // first await at once.
  for (const [place, text] of ['old', 'new'].entries()) answers[place]!(text)
  expect([await reads[0], shown]).toEqual([true, 'new'])
})
