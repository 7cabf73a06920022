/*
 * Runs day ranges against a faked clock, once over midnight and once with the company in far time
 * zones. Each change of the clock is followed by a tick, since the watcher of `moveWithToday` runs
 * only then.
 */
import { computed, nextTick, ref } from 'vue'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { setClock } from '@/www/common/util/clock'
import { convertToLastMsgTime } from '@/www/common/util/messageTime'
import { companyDays, lastDays, moveWithToday, useDayRange } from './dayRange'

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
  // Five to midnight plus ten minutes is 00:05 on 5 March. The chosen range never equalled the
  // usual one, so it stays.
  expect([usual.value, chosen.value]).toEqual(['2027-02-27 ~ 2027-03-05', '2027-03-01 ~ 2027-03-04'])
})

it('offers the company’s days where its calendar is ahead of the agent’s, or behind', async () => {
  const range = ref(companyDays(2))
  moveWithToday(() => companyDays(2), range)
  const { isClosed } = useDayRange(range, () => ({ ofCompany: true, earliest: 30 }))
  const open = (...days: number[]) => days.filter((day) => !isClosed(new Date(2027, 2, day)))
  // The clock is shared by the module; this puts it back even when an expectation fails.
  onTestFinished(() => setClock(0))

  // At 10:30 UTC it is 00:30 on 5 March in Kiritimati (UTC+14), but 23:30 on 3 March in Pago Pago
  // (UTC-11).
  vi.setSystemTime('2027-03-04T10:30:00Z')
  setClock(0, 'Pacific/Kiritimati')
  await nextTick()
  expect([range.value, open(4, 5, 6)]).toEqual(['2027-03-04 ~ 2027-03-05', [4, 5]])
  setClock(0, 'Pacific/Pago_Pago')
  await nextTick()
  expect([range.value, open(3, 4)]).toEqual(['2027-03-02 ~ 2027-03-03', [3]])
})
