/*
 * Checks where visitors came from and what came of it, first on the played day and then with a
 * page that talks to a running desk. The first two tests compare the views of the web and lead
 * reports with the known visits of Bo, Anna and Omar. The last one sends the messages a page would
 * send, and so covers how addresses and referrers turn into sources.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { LeadReportQuery } from '@/contract/reports/leads'
import { granularity } from '@/contract/reports/query'
import type { WebReportQuery } from '@/contract/reports/web'
import type { VisitedPage } from '@/contract/visitorRequests'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { day, playDay, shop } from '@/cloud/testing/countedDay'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { openWindows } from '@/cloud/testing/visitors'

const DAY = 24 * 3_600_000
const query = { timebegin: day.begin, timeend: day.end - 1_000, search: {}, type: granularity.day }

it('tells where the visitors of the site came from and what became of them', async () => {
  const { desk } = await playDay()
  const ask = (more: Partial<WebReportQuery>) =>
    desk.as('mia').call('hostStatistic', 'getWebChatStatistic', { ...query, refertype: '', ...more })

  const ways = await ask({})
  // There are more views than visits, as Omar looked at 2 pages and the other two at 1 each: 2 + 1
  // + 1 = 4.
  expect(ways).toMatchObject({
    totalvisitor: 3,
    list: [{ time: '03-02', visitornum: 3, chatnum: 3, viewnum: 4, visittimes: 3 }],
  })
  // Each way of coming has exactly one visitor here, so a row stands for a person: way 0 for Bo, 1
  // for Anna, 2 for Omar.
  const [bo, anna, omar] = ways.list2
  // Compared whole, so a field too many fails as well. His 2 conversations fall into 1 visit.
  expect(omar).toEqual({
    title: 2,
    visitornum: 1,
    newvisitornum: 1,
    visittimes: 1,
    viewnum: 2,
    chatnum: 2,
    validchatcount: 2,
    omissionchatcount: 0,
    vcount: 3,
    ocount: 3,
    invitescore: 1,
    scorenum: 1,
    goodnum: 1,
    badnum: 0,
    onlyvisitnum: 0,
  })
  expect(anna).toMatchObject({ title: 1, chatnum: 1, omissionchatcount: 1 })
  // Bo looked around without a conversation, which is what `onlyvisitnum` counts.
  expect(bo).toMatchObject({ title: 0, visittimes: 1, chatnum: 0, onlyvisitnum: 1 })

  const views = [
    ['1', ['https://blog.example/post']],
    ['2', [7]],
    ['3', [`${shop}sofa`, `${shop}lamp`]],
  ] as const
  // The total stays at 3 in each view, also where the rows show one way of coming only. The view
  // is part of the compared value so that a failure tells which one it was.
  for (const [refertype, titles] of views) {
    const { list2, totalvisitor } = await ask({ refertype })
    expect([refertype, totalvisitor, list2.map(({ title }) => title)]).toEqual([refertype, 3, titles])
  }
  // Bo looked at a page with the chat, and opened none there.
  expect((await ask({ refertype: '4' })).list2).toMatchObject([{ title: `${shop}prices`, chatnum: 2 }])
  // Opening the engines narrows the days too: only Omar is left, with his 2 conversations.
  expect((await ask({ refertype: '2' })).list).toMatchObject([{ visitornum: 1, chatnum: 2 }])
  expect((await ask({ search: { chatdevice: '1' } })).list2).toMatchObject([{ title: 2 }])
  // The value `-1` stands for no choice, so all three ways are back.
  expect((await ask({ search: { chatdevice: '-1' } })).list2).toHaveLength(3)

  // Omar returns a day later without a referrer. He now counts under way 0, since the way belongs
  // to the visit, and no longer as new.
  desk.clock.pass(24 * 60)
  beginVisit(desk.office, 'omar', { pageurl: shop })
  const next = await ask({ timebegin: query.timebegin + DAY, timeend: query.timeend + DAY })
  expect(next.list2).toMatchObject([{ title: 0, visitornum: 1, newvisitornum: 0 }])
})

it('counts leads by channel and account, and by where they came from', async () => {
  const { desk } = await playDay()
  const ask = async (more: Partial<LeadReportQuery>) => {
    const report = { ...query, refertype: '5', accessway: '', ...more } as const
    const { list, list2 } = await desk.as('mia').call('hostStatistic', 'getCluedStatistic', report)
    // `??` matters here: a source can be the number 0, which `||` would throw away.
    return {
      days: list.map((one) => [one.visitornum, one.chatnum, one.cluedvisitornum, one.validnum, one.cluednum]),
      rows: list2.map((one) => [one.appname ?? one.accessway, one.visitornum, one.cluednum]),
    }
  }
  // The 3 visitors of the web and the 1 of the other channel make the 4 of the day.
  expect(await ask({ refertype: '5' })).toEqual({
    days: [[4, 4, 1, 3, 1]],
    rows: [
      [accessway.web, 3, 1],
      [accessway.line, 1, 0],
    ],
  })
  expect(await ask({ refertype: '5', accessway: String(accessway.line) })).toEqual({
    days: [[1, 1, 0, 1, 0]],
    rows: [['Shop', 1, 0]],
  })
  // Sources count the web alone, so the day has 3 visitors here and not 4.
  expect(await ask({ refertype: '0' })).toEqual({
    days: [[3, 3, 1, 2, 1]],
    rows: [
      [0, 1, 0],
      [1, 1, 0],
      [2, 1, 1],
    ],
  })
  expect((await ask({ refertype: '4' })).rows).toEqual([[`${shop}prices`, 1, 1]])
})

it('has from the page of a visitor what it counts: the engine, the first page and the one with the chat', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  await openWindows(desk)
  const page = await TestPage.open(await listen(desk))
  const seen = (path: string, referrer: string): VisitedPage => ({ url: shop + path, title: path, referrer })
  // This page has both an engine as referrer and a query string; the string must be gone from the
  // landing page reported below.
  const first = seen('sofa?bd_vid=x1', 'https://www.baidu.com/')
  page.send({ kind: 'visit', lng: 'zh-CN', page: first, site: first.url, again: false })
  // Waiting for the answer makes sure that the visit has begun before more pages are sent.
  await page.next('welcome')
  page.send({ kind: 'page', page: seen('prices', first.url) })
  // Only the fragment changes, so this is no new view: three pages are sent and `viewnum` is 2.
  page.send({ kind: 'page', page: seen('prices#sofas', `${shop}prices`) })
  page.send(written('hi'))
  // The message must have come back before the reports are read, or the conversation might not be
  // there yet.
  await page.next('message')

  const now = desk.clock.now().getTime()
  const rows = async (refertype: '2' | '3' | '4') => {
    // This desk does not use the played day, so the period is laid around its own clock.
    const period = { timebegin: now - DAY, timeend: now + DAY }
    const report = { ...query, ...period, refertype }
    return (await desk.as('mia').call('hostStatistic', 'getWebChatStatistic', report)).list2
  }
  expect(await rows('2')).toMatchObject([{ title: 3, viewnum: 2, chatnum: 1 }])
  expect(await rows('3')).toMatchObject([{ title: `${shop}sofa` }])
  expect(await rows('4')).toMatchObject([{ title: `${shop}prices` }])
})
