/*
 * Plays a day of left messages, then asks for their report as an agent would and checks its three
 * parts, with and without a filter by channel.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { playLeftMessages } from '../testing/handledDay'

const HOUR = 3_600_000

it('reports left messages by day, with shares that add up to the average handling time', async () => {
  const { desk, begin } = await playLeftMessages()
  // A day to either side of `begin` makes 48 hours, which touch three calendar days: hence three
  // rows, of which one has messages.
  const period = { timebegin: begin - 24 * HOUR, timeend: begin + 24 * HOUR }
  // Without channels the search stays empty, so the first call counts both channels and the later
  // one Telegram alone.
  const ask = (channels?: string[]) =>
    desk.as('mia').call('hostStatistic', 'getLeaveStatisticData', {
      ...period,
      search: { ...(channels && { accessway: channels }) },
    })

  const { one, two, thr } = await ask()
  expect(one).toHaveLength(3)
  expect(one.find(({ totalnumber }) => totalnumber)).toMatchObject({
    totalnumber: 3,
    unaccept: 1,
    disposing: 0,
    disposed: 1,
    noprocessing: 1,
  })
  expect(one.reduce((sum, { disposedtime }) => sum + disposedtime, 0)).toBe(5_400)
  expect(two.map(({ num }) => num)).toEqual([1, 1, 0, 0, 0])
  expect(thr).toEqual([
    { accessway: accessway.line, totalnumber: 2 },
    { accessway: accessway.telegram, totalnumber: 1 },
  ])
  expect((await ask([String(accessway.telegram)])).thr).toEqual([
    { accessway: accessway.telegram, totalnumber: 1 },
  ])
})
