/*
 * Sets up tags in two languages, then checks that the trend, the agent rows and the tag counts
 * tell of the same single good rating of the played day.
 */
import { expect, it } from 'vitest'
import type { RatingQuery } from '@/contract/reports/ratings'
import { granularity, receptionBasis } from '@/contract/reports/query'
import { saveSetting } from '@/cloud/ground/settings/records'
import { day, playDay } from '@/cloud/testing/countedDay'

it('counts ratings by time, agent and tag, whatever language the visitor read the tag in', async () => {
  const { desk, store, mia, leo } = await playDay()
  saveSetting(store, 'evatset', { sattags: [{ default: '快', en: 'Quick' }], unsattags: [{ default: '慢' }] })
  const query = {
    timebegin: day.begin,
    timeend: day.end - 1_000,
    search: {},
    wltype: receptionBasis.first,
    type: granularity.day,
  }
  const ask = (more: Partial<RatingQuery> = {}) =>
    desk.as('mia').call('hostStatistic', 'getScoreStatistic', { ...query, ...more })

  const { list, list2, tags, evatset } = await ask()
  expect(list).toEqual([{ time: '03-02', goodnum: 1, badnum: 0 }])
  // The tag is reported by its default wording, not by its English one.
  expect(tags).toEqual([{ tagid: '快', count: 1 }])
  expect(JSON.parse(evatset)).toMatchObject({ sattags: [{ default: '快', en: 'Quick' }] })
  const figures = (rows: typeof list2) =>
    rows.map((row) => [
      row.operatorid,
      row.chatnum,
      row.validchatcount,
      row.invitescore,
      row.scorenum,
      row.goodnum,
      row.badnum,
    ])
  // Leo had no conversations and still has a row.
  expect(figures(list2)).toEqual([
    [mia, 3, 2, 1, 1, 1, 0],
    [leo, 0, 0, 0, 0, 0, 0],
    [7, 1, 1, 0, 0, 0, 0],
  ])

  // Asking for Mia alone and for no robots removes the rows of Leo and of 7. The chosen tag leaves
  // her 3 conversations as they were.
  const chosen = await ask({ search: { scoretags: ['快'] }, wloprids: [mia], robotids: [] })
  expect(figures(chosen.list2)).toEqual([[mia, 3, 2, 1, 1, 1, 0]])
  // Nobody chose this tag, yet the day stays in the trend with zeros.
  expect((await ask({ search: { scoretags: ['慢'] } })).list).toEqual([
    { time: '03-02', goodnum: 0, badnum: 0 },
  ])
})
