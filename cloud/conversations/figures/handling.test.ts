/*
 * Checks the figures of left messages and work orders against two played scripts. Each test takes
 * the period from its script's `begin` and `now` from the desk's clock, then puts the same
 * `wanted` to the totals, bands, groupings or trend.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { playLeftMessages, playWorkOrders } from '@/cloud/testing/handledDay'
import { orderActs } from './acts'
import { countHandled, countHandledBy, handledBands, handledTrend } from './handling'

it('counts left messages as they stand, and how long each took since it was left or opened again', async () => {
  const { desk, begin } = await playLeftMessages()
  const { store } = desk.office
  const wanted = { begin, end: begin + 1, now: desk.clock.now().getTime() }
  // The end is exclusive, so `begin + 1` takes in just what was made at `begin`. The average is
  // (1_800 + 9_000) / 2 = 5_400 seconds.
  expect(countHandled(store, 'leaveMessages', wanted)).toEqual({
    total: 3,
    pending: 1,
    processing: 0,
    processed: 1,
    noAction: 1,
    handled: 2,
    handlingTime: 1_800 + 9_000,
    handling: 5_400,
  })
  // 1_800 seconds are half an hour, band 0; 9_000 are two and a half, band 1. The pending message
  // has no span and is in no band.
  expect(handledBands(store, 'leaveMessages', wanted, 'done')).toEqual([1, 1, 0, 0, 0])
  expect(countHandledBy(store, 'leaveMessages', 'accessway', wanted)).toMatchObject([
    { key: accessway.line, total: 2 },
    { key: accessway.telegram, total: 1 },
  ])
})

it('counts work orders by the day on which they were made, and what agents did with them', async () => {
  const { desk, begin, mia, leo } = await playWorkOrders()
  const { store } = desk.office
  const wanted = { begin, end: begin + 2 * 86_400_000, now: desk.clock.now().getTime() }
  const counted = { total: 3, resolved: 2, unresolved: 1, overdue: 1, unassigned: 1, firstResponse: 7_200 }
  expect(countHandled(store, 'workOrders', wanted)).toMatchObject(counted)
  expect(handledTrend(store, 'workOrders', wanted, 'day').map(({ total }) => total)).toEqual([3, 0, 0])
  // Where nothing matches, the query still returns one row, and `coalesce` makes its empty sums 0.
  expect(countHandled(store, 'workOrders', { ...wanted, assigned: [mia.id] })).toMatchObject({ total: 0 })
  expect(orderActs(store, wanted)).toEqual([
    {
      agentid: leo.id,
      replies: 1,
      escalations: 0,
      firstReplies: 1,
      firstResponse: 7_200,
      resolutions: 2,
      handling: 7_200,
    },
  ])
})
