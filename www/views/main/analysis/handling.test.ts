/*
 * Checks what the reports on left messages and work orders add up, from a few rows worked out by
 * hand. The Chinese texts are loaded first, because times are compared as they are shown.
 */
import { beforeAll, expect, it } from 'vitest'
import type { LeaveReport } from '@/contract/reports/leaveMessages'
import { Main_MultiLang } from '@/www/i18n/main'
import { ordersOf, type OrderRow } from './JSCsReport'
import { leaveRings, leaveTotals } from './JSWorkorderLeavemessage'

beforeAll(() => Main_MultiLang.load('cn'))

const day = { time: '03-02', totalnumber: 5, unaccept: 2, disposing: 1, disposed: 2, noprocessing: 0 }

// The two days make 10 messages, so 50.00% stands for 5 of them; 3,600 and 1,800 seconds add up to
// 5,400, an hour and a half.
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
  expect(rings.map(({ parts }) => parts.length)).toEqual([4, 0, 5])
})

it('weighs the averages of a group by the work orders behind them', () => {
  const agent = (avgdisposetime: number, disposenum: number) =>
    ({ overnum: disposenum, avgdisposetime, disposenum, avgfirstreplytime: 0 }) as OrderRow
  // (100 × 1 + 400 × 2) / 3 = 300; the agent without orders weighs nothing.
  expect(ordersOf([agent(100, 1), agent(400, 2), agent(0, 0)])).toMatchObject({
    overnum: 3,
    avgdisposetime: 300,
    avgfirstreplytime: 0,
  })
})
