/*
 * Checks the report on channels against a played day, first over all channels and then within one
 * of them. The last step makes sure that a period with far too many hours is refused.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { type ChannelReportQuery } from '@/contract/reports/channels'
import { granularity } from '@/contract/reports/query'
import { day, playDay } from '@/cloud/testing/countedDay'

const query = {
  timebegin: day.begin,
  timeend: day.end - 1_000,
  search: {},
  type: granularity.day,
  accessway: '',
}

it('counts conversations by channel, and by account in an opened one', async () => {
  const { desk } = await playDay()
  const ask = (more: Partial<ChannelReportQuery>) =>
    desk.as('mia').call('hostStatistic', 'getChatAccesswayStatistic', { ...query, ...more })

  const all = await ask({})
  // The 4 conversations of the day are the 3 from the web and 1 from LINE in the rows below.
  expect(all).toMatchObject({ list: [{ time: '03-02', chatcount: 4, msgcount: 8 }] })
  // Accounts are named only when a channel is opened.
  expect(all.thirds).toBeUndefined()
  expect(
    all.list2.map((row) => [row.accessway, row.chatnum, row.validchatcount, row.omissionchatcount]),
  ).toEqual([
    [accessway.web, 3, 2, 1],
    [accessway.line, 1, 1, 0],
  ])

  const line = await ask({ accessway: String(accessway.line), type: granularity.hour })
  // Hours without conversations have points too, so a full day gives 24.
  expect(line.list).toHaveLength(24)
  expect(line.list2).toMatchObject([{ accessway: 'line-1', chatnum: 1 }])
  expect(line.thirds).toEqual([{ appid: 'line-1', appname: 'Shop' }])

  // Each hour is counted by itself.
  const hours = ask({ timebegin: 0, type: granularity.hour })
  // Starting from time 0 would ask for hundreds of thousands of hourly points.
  await expect(hours).rejects.toMatchObject({ code: 1001 })
})
