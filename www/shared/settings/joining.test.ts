import { expect, it } from 'vitest'
import { useTransport } from '@/www/modules/common/requests/api'
import { restOf } from '@/www/modules/common/requests/joined'
import { answerQuestion, isConfirmed } from '@/www/shared/prompts'
import { joining } from './joining'

it('goes on with what was read once its question is answered, and lets others send meanwhile', async () => {
  useTransport({ invoke: async () => undefined, send: () => {}, latestChange: async () => 5 })
  const { read, store } = joining(async () => true)
  expect(await read()).toBe(true)
  const saving = store(async () => [await isConfirmed('?'), restOf(2)])
  expect(restOf(1)).toBeUndefined()
  answerQuestion(true)
  expect(await saving).toEqual([true, 5])
})
