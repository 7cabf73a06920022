import { computed, nextTick, ref } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { convertToLastMsgTime } from '@/www/modules/common/util/messageTime'
import { lastDays, moveWithToday } from './dayRange'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 2, 4, 23, 55) })
})
afterEach(() => vi.useRealTimers())

it('follows the day in a window that is left open over midnight', async () => {
  const written = new Date(2027, 2, 4, 23, 50).getTime()
  const shown = computed(() => convertToLastMsgTime(written))
  const [usual, chosen] = [ref(lastDays(7)), ref('2027-03-01 ~ 2027-03-04')]
  for (const range of [usual, chosen]) moveWithToday(() => lastDays(7), range)
  expect([shown.value, usual.value]).toEqual(['23:50', '2027-02-26 ~ 2027-03-04'])

  vi.advanceTimersByTime(10 * 60_000)
  await nextTick()
  expect(shown.value).toBe('03-04')
  expect([usual.value, chosen.value]).toEqual(['2027-02-27 ~ 2027-03-05', '2027-03-01 ~ 2027-03-04'])
})
