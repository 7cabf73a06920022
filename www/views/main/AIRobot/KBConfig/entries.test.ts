/*
 * Checks that `relearn` marks a row as learning at once, with a fresh time, before the host has
 * answered.
 */
import { expect, it } from 'vitest'
import { learnStatus, type Learnt } from '@/contract/knowledge'
import { entryList, isLearning } from './entries'

it('shows what is learnt once more as learning, however long ago that failed', async () => {
  const failed = { id: 1, status: learnStatus.failed, state: 0, learntime: '2026-01-01 10:00:00' } as Learnt
  const done = async () => ({ code: 1 })
  const { list, relearn } = entryList<Learnt>({
    page: async (_search, page, size) => ({ code: 1, list: [failed], count: 1, page, size }),
    setStates: done,
    remove: done,
  })
  await list.load({ rbid: 1, state: -1, word: '' })
  // `relearn` calls its sender before its first await, so `finish` already holds the real resolver
  // when the row is checked.
  let finish = (_answer: { code: number }) => {}
  const learning = relearn(failed, () => new Promise((resolve) => (finish = resolve)))
  expect(list.rows!.map(isLearning)).toEqual([true])
  finish({ code: 1 })
  await learning
})
