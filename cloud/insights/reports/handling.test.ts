/*
 * Checks the reports on left messages and work orders against prepared days whose few items are
 * known. The questions go through the desk, as a page would ask them, and the helpers `ask` add
 * the period, so that a test names only what it narrows. Much of the checking is that figures
 * agree with each other: states with totals, bands with averages, rows with zeros where nothing
 * happened.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { AgentOrderQuery } from '@/contract/reports/agentOrders'
import type { OrderReportQuery } from '@/contract/reports/workOrders'
import { playLeftMessages, playWorkOrders } from '@/cloud/testing/handledDay'

const HOUR = 3_600_000

it('reports left messages by day, with shares that add up to the average handling time', async () => {
  const { desk, begin } = await playLeftMessages()
  // It reaches a day to either side of `begin`, which gives three rows, though all 3 messages lie
  // on one day.
  const period = { timebegin: begin - 24 * HOUR, timeend: begin + 24 * HOUR }
  const ask = (channels?: string[]) =>
    desk.as('mia').call('hostStatistic', 'getLeaveStatisticData', {
      ...period,
      search: { ...(channels && { accessway: channels }) },
    })

  const { one, two, thr } = await ask()
  expect(one).toHaveLength(3)
  // The states add up to the total: 1 + 0 + 1 + 1 = 3.
  expect(one.find(({ totalnumber }) => totalnumber)).toMatchObject({
    totalnumber: 3,
    unaccept: 1,
    disposing: 0,
    disposed: 1,
    noprocessing: 1,
  })
  // Only the sum over the days has a meaning, namely the average handling time of the whole
  // period.
  expect(one.reduce((sum, { disposedtime }) => sum + disposedtime, 0)).toBe(5_400)
  expect(two.map(({ num }) => num)).toEqual([1, 1, 0, 0, 0])
  expect(thr).toEqual([
    { accessway: accessway.line, totalnumber: 2 },
    { accessway: accessway.telegram, totalnumber: 1 },
  ])
  // Channels are asked for as strings and answered as numbers.
  expect((await ask([String(accessway.telegram)])).thr).toEqual([
    { accessway: accessway.telegram, totalnumber: 1 },
  ])
})

it('reports work orders by day, narrowed by template, channel and agents', async () => {
  const { desk, begin, mia, leo, tmplateid } = await playWorkOrders()
  const period = { timebegin: begin, timeend: begin + 24 * HOUR }
  const ask = (search: OrderReportQuery['search']) =>
    desk.as('mia').call('hostStatistic', 'workorderSts', { ...period, search })

  const found = await ask({ tmplateid: [String(tmplateid)] })
  // The 2 that are over and the 1 that is not make 3; the overdue one is among them, not added to
  // them.
  expect(found.all[0]).toMatchObject({
    totalnum: 3,
    overnum: 2,
    unnum: 1,
    overduenum: 1,
    unassigned: 1,
    pending: 0,
    disposingnum: 0,
  })
  expect(found).toMatchObject({
    avgfirstresponsetime: 7_200,
    avgprocessedtime: 7_200,
    alist: [{ accessway: 0, num: 3 }],
  })
  // The bands fit the averages above: 1 first response and 2 handled orders, all in the second
  // band.
  expect([found.first, found.deal].map((bands) => bands.map(({ num }) => num))).toEqual([
    [0, 1, 0, 0, 0],
    [0, 2, 0, 0, 0],
  ])
  // Each search is asked alone. Mia created all 3 orders, but none is assigned to her, so her pair
  // gives 0: both conditions must hold. No order has the template `tmplateid + 1`.
  const totals = await Promise.all(
    [
      { assignedoid: [String(leo.id)] },
      { creator: [String(mia.id)], assignedoid: [String(mia.id)] },
      { accessway: [String(accessway.line)] },
      { tmplateid: [String(tmplateid + 1)] },
    ].map(async (search) => (await ask(search)).all[0]!.totalnum),
  )
  expect(totals).toEqual([2, 0, 0, 0])
  // Other templates may stand in the list beside this one.
  expect(await mia.call('hostStatistic', 'getTemplateList', {})).toEqual({
    list: expect.arrayContaining([{ id: tmplateid, name: 't' }]),
  })
})

it('reports what each agent had to do with work orders, zeros included', async () => {
  const { begin, mia, leo, tmplateid } = await playWorkOrders()
  const period = { timebegin: begin, timeend: begin + 24 * HOUR }
  const ask = (more: Partial<AgentOrderQuery>) =>
    mia.call('hostStatistic', 'oprWorkorderSts', { ...period, search: {}, ...more })
  const nothing = {
    overnum: 0,
    createnum: 0,
    unacceptnum: 0,
    disposingnum: 0,
    overduenum: 0,
    replynum: 0,
    cdnum: 0,
    avgfirstreplytime: 0,
    avgdisposetime: 0,
    firstreplynum: 0,
    disposenum: 0,
  }
  const rows = await ask({})
  // Every other figure must be zero, so the work of Leo cannot slip into the row of Mia.
  expect(rows.find(({ oprid }) => oprid === mia.id)).toMatchObject({ ...nothing, createnum: 3 })
  expect(rows.find(({ oprid }) => oprid === leo.id)).toMatchObject({
    ...nothing,
    overnum: 2,
    overduenum: 1,
    replynum: 1,
    avgfirstreplytime: 7_200,
    firstreplynum: 1,
    avgdisposetime: 7_200,
    disposenum: 2,
  })
  // An agent who was asked for by id keeps a row of zeros when no order matches, and nobody else
  // gets one.
  const others = await ask({ wloprids: [leo.id], search: { tmplateid: [String(tmplateid + 1)] } })
  expect(others).toMatchObject([{ oprid: leo.id, ...nothing }])
})
