/*
 * Checks the reports on agents through the calls that a client makes. The first test counts one
 * played day by each basis, then marks Leo as deleted and sees where he still appears, so its
 * later steps depend on that change. The second moves a clock through two days and follows how
 * stretches of online and busy time are cut at midnight and ended at the present.
 */
import { expect, it } from 'vitest'
import type { AgentHours } from '@/contract/reports/onlineTime'
import { receptionBasis, type ServiceReport } from '@/contract/reports/query'
import type { WorkloadRow } from '@/contract/reports/workload'
import { at, day, playDay } from '@/cloud/testing/countedDay'
import { startDesk } from '@/cloud/testing/startDesk'

/**
 * The end of the period lies a second before midnight, on the last second of the day.
 */
const period = { timebegin: day.begin, timeend: day.end - 1_000, wltype: receptionBasis.first }

it('counts the work of agents by what they received, took part in or did alone', async () => {
  const { desk, store, mia, leo } = await playDay()
  const { call } = desk.as('mia')
  const ask = async (more: Partial<ServiceReport>) =>
    (await call('hostStatistic', 'getOperatorWorkStatistic', { ...period, search: {}, ...more })).list
  // Groups the fields so that sums stand beside the numbers they are divided by. For Mia, 60 and
  // 190 seconds make 250 in 2 timed conversations, as the one of 0 seconds isn't timed; waits of
  // 20 and 190 make 210, on average 105; and 20 and 40 make 60, on average 30.
  const figures = (row: WorkloadRow) => [
    row.operatorid,
    [row.chatnum, row.validchatcount, row.omissionchatcount, row.delaycount, row.thirtyrspnum],
    [row.msgcount, row.vcount, row.ocount],
    [row.inset, row.outset],
    [row.chaspan, row.timedchatnum],
    [row.responsetime, row.answeredchatnum, row.avgresponsetime],
    [row.avgtime, row.answernum, row.avgavgtime],
    [row.clued, row.cluedchatnum],
  ]

  // Omar twice and Anna in vain: 60, 190 and 0 seconds; Omar was answered after 20 and 40, and by Leo after 190.
  const ofMia = [mia, [3, 2, 1, 1, 1], [7, 4, 3], [1, 0], [250, 2], [210, 2, 105], [60, 2, 30], [1, 1]]
  const ofRobot = [7, [1, 1, 0, 0, 1], [2, 1, 1], [0, 0], [0, 0], [0, 1, 0], [0, 1, 0], [0, 0]]
  // By first reception Leo has no conversation of his own, yet he keeps a row, with nothing but
  // the outset in it.
  const ofLeo = [leo, [0, 0, 0, 0, 0], [0, 0, 0], [0, 1], [0, 0], [0, 0, 0], [0, 0, 0], [0, 0]]
  expect((await ask({})).map(figures)).toEqual([ofMia, ofLeo, ofRobot])
  // Counted by any part, Omar's second conversation, of 190 seconds, is Leo's too. His answer time
  // is 70 and not the 190 that the visitor waited in all.
  expect((await ask({ wltype: receptionBasis.any })).map(figures)[1]).toEqual([
    leo,
    [1, 1, 0, 1, 0],
    [2, 1, 1],
    [0, 1],
    [190, 1],
    [70, 1, 70],
    [70, 1, 70],
    [1, 1],
  ])
  // The last case names nobody, which asks for everybody.
  const chosen: [ids: number[], more: Partial<ServiceReport>][] = [
    [[leo], { wloprids: [leo], robotids: [] }],
    [[7], { wloprids: [], robotids: [7] }],
    [[mia, leo, 7], { wltype: receptionBasis.alone }],
  ]
  for (const [ids, more] of chosen) expect((await ask(more)).map(({ operatorid }) => operatorid)).toEqual(ids)

  // Who has left the company stays with what they did, and only with that.
  store.statement('UPDATE agents SET deleted = 1 WHERE id = ?').run(leo)
  const listed = async (more: Partial<ServiceReport> = {}) =>
    (await ask(more)).map(({ operatorid }) => operatorid)
  // Leo is deleted by now but stays in the list, because something in this period counts for him.
  expect(await listed()).toEqual([mia, leo, 7])
  // In this one second of the day before nothing counts, so Leo and 7 drop out, while Mia stays as
  // a present agent.
  expect(await listed({ timebegin: day.begin - 2_000, timeend: day.begin - 1_000 })).toEqual([mia])

  // Starts a day earlier, so that the period has two days and the 3 conversations average 1.5.
  const detailOf = (operatorid: number) =>
    call('hostStatistic', 'getOperatorOnlineStatistic', {
      ...period,
      timebegin: day.begin - 86_400_000,
      operatorid,
    })
  expect((await detailOf(leo)).item.goodpercent).toBe('--')
  expect((await detailOf(mia)).item).toEqual({
    chatnum: 3,
    avgchatnum: 1.5,
    goodpercent: '100.00%',
    avgavgtime: 30,
    avgchaspan: 125,
  })
})

it('cuts the hours of agents at midnight, and lets what lasts end now', async () => {
  // The desk opens two hours before midnight. Mia is busy from 22:00 to 23:00 and online from then
  // until 01:00, when the clock stops; Leo is online for all three hours.
  const desk = await startDesk({ agents: ['mia', 'leo'], now: '2026-03-02T22:00:00' })
  const { call, id } = desk.as('mia')
  await call('hostMain', 'changeStatus', 3, 0)
  desk.clock.pass(60)
  await call('hostMain', 'changeStatus', 1, 0)
  desk.clock.pass(120)
  // The period runs to the end of the second day, far past the clock's 01:00, so a state that
  // still lasts has to be cut at the present.
  const days = { ...period, timeend: day.end + 86_399_000 }

  const spans = (row: AgentHours) => [
    row.loginspan,
    row.onlinespan,
    row.busyspan,
    row.leavespan,
    row.hidespan,
  ]
  // Three hours are 10,800 seconds for both. Mia's divide into 3,600 busy and 7,200 online, the
  // latter across midnight without a gap.
  const hours = await call('hostStatistic', 'getOperatoronline', days)
  expect(hours.list.map(spans)).toEqual([
    [10_800, 7_200, 3_600, 0, 0],
    [10_800, 10_800, 0, 0, 0],
  ])
  expect(hours.list2[0]).toEqual({ operatorid: id, validchatcount: 0 })

  // Here the same two online hours fall into two days, 3,600 seconds on each side of midnight.
  const { list } = await call('hostStatistic', 'getOperatorOnlineStatistic', { ...days, operatorid: id })
  expect(list).toMatchObject([
    {
      time: day.begin,
      onlinespan: 3_600,
      busyspan: 3_600,
      onlinedetail: [
        { busytime: at('2026-03-02T22:00:00'), busyspan: 3_600 },
        { onlinetime: at('2026-03-02T23:00:00'), onlinespan: 3_600 },
      ],
    },
    { time: day.end, onlinespan: 3_600, onlinedetail: [{ onlinetime: day.end, onlinespan: 3_600 }] },
  ])
  const [first] = list
  // Both ends are the same moment, an empty period if taken literally. The call must widen it to
  // the whole day.
  const opened = { ...days, timebegin: first!.time, timeend: first!.time, operatorid: id }
  expect((await call('hostStatistic', 'getOperatorOnlineDetail', opened)).list).toEqual(first!.onlinedetail)

  // Midnight of an agent elsewhere lies within the days that they ask for.
  const elsewhere = {
    ...period,
    timebegin: at('2026-03-02T13:00:00'),
    timeend: at('2026-03-04T12:59:59'),
    timebeginString: '2026-03-02',
    timeendString: '2026-03-03',
    operatorid: id,
  }
  // These bounds run from 13:00 on the 2nd to 12:59:59 on the 4th and would touch three days here.
  // The two dates given as text decide, so the list equals the earlier one.
  const named = await call('hostStatistic', 'getOperatorOnlineStatistic', elsewhere)
  expect(named.list).toEqual(list)
  expect(named.list.map(({ date }) => date)).toEqual(['2026-03-02', '2026-03-03'])
})
