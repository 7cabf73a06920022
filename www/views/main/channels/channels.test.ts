/*
 * Checks, over a stubbed transport, when the counts of the service reach the menu: on the first
 * load, on a refresh, on a quiet refresh and after an answer that failed.
 */
import { expect, it } from 'vitest'
import { useTransport } from '@/www/common/requests/api'
import { accountCount, accountTotal } from './counts'
import { JSChannels } from './JSChannels'

it('shows no number at first for a channel without accounts, and what the service counts from then on', async () => {
  let answer: unknown = { error_code: 0, data: { list: [count(100, 2), count(114, 0)], appstore: {} } }
  useTransport({ invoke: async () => answer, send: () => {} })
  const shown = () => [accountTotal(), accountCount(100), accountCount(114)]
  await JSChannels.ready()
  expect(shown()).toEqual([2, 2, undefined])
  await JSChannels.getAuthInfo()
  expect(shown()).toEqual([2, 2, 0])

  answer = { error_code: 0, data: { list: [count(100, 3)] } }
  await JSChannels.getAuthInfo(true)
  expect([shown(), JSChannels.info.authcount]).toEqual([[2, 2, 0], 3])
  answer = { error_code: 1000 }
  await JSChannels.getAuthInfo()
  // The failed request still shows what the quiet one had fetched: 3 for kind 100, and nothing for
  // 114, which that answer did not list.
  expect(shown()).toEqual([3, 3, undefined])
})

const count = (kind: number, number: number) => ({ kind, count: number })
