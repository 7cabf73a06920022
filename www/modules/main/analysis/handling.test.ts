/*
 * Checks the sums and the ring charts of the left messages' report, once with two days and once
 * with none.
 */
import { expect, it } from 'vitest'
import type { LeaveReport } from '@/contract/reports/leaveMessages'
import { leaveRings, leaveTotals } from './JSWorkorderLeavemessage'

/**
 * Two such days make 10 messages. Disposed and noprocessing come to 2 and then 1 + 2, so 5 of 10
 * is 50.00%; 3,600 + 1,800 seconds make the hour and a half.
 */
const day = { time: '03-02', totalnumber: 5, unaccept: 2, disposing: 1, disposed: 2, noprocessing: 0 }

it.each<[string, LeaveReport['one'], rate: string, time: string]>([
  [
    'of two days',
    [
      { ...day, disposedtime: 3_600 },
      { ...day, disposed: 1, noprocessing: 2, disposedtime: 1_800 },
    ],
    '50.00%',
    '1小时 30分 0秒',
  ],
  ['without any message', [], '-', '-'],
])('adds up left messages %s', (_name, one, rate, time) => {
  expect(
    leaveTotals({ one })
      .slice(-2)
      .map(({ text }) => text),
  ).toEqual([rate, time])
  const rings = leaveRings({ one, two: [], thr: [] })
  // The counts hold for both cases: the first and third ring keep their parts even without data.
  expect(rings.map(({ parts }) => parts.length)).toEqual([4, 0, 5])
})
