/*
 * Plays through left messages and work orders on a desk whose clock is moved by hand, then
 * compares the reports with times worked out from those moves. Both tests fix `begin` before
 * anything happens and ask for the figures at the end, since what is still open depends on `now`.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { startDesk } from '../testing/startDesk'
import { addVisitor, write } from '../testing/visitors'
import { orderActs } from './acts'
import { countHandled, countHandledBy, handledBands, handledTrend } from './handling'

/**
 * The clock passes in minutes, while the reports give seconds: one hour here is 3,600 there.
 */
const HOUR = 60

it('counts left messages as they stand, and how long each took since it was left or opened again', async () => {
  // Sends every new conversation to the left messages, so that writing is enough to leave one.
  const desk = await startDesk({ area: { routing: { rules: () => ({ to: 'leaveMessage' }) } } })
  const { store, chat } = desk.office
  const begin = desk.clock.now().getTime()
  // Finds the session among the live conversations, so the visitor must have written before.
  const settle = (visitorid: string, status: 1 | 2 | 3) => {
    const { sessionid } = chat.live.get(visitorid)!
    return desk.as('mia').call('hostLeave', 'leaveUpdateLeaveMsg', { id: 1, sessionid, status })
  }
  for (const visitorid of ['omar', 'anna', 'bo']) {
    addVisitor(desk, visitorid, { accessway: visitorid === 'bo' ? accessway.telegram : accessway.line })
    write(desk, visitorid, 'Is it back?')
  }
  desk.clock.pass(HOUR)
  await settle('omar', 2)
  desk.clock.pass(HOUR)
  write(desk, 'omar', 'And in oak?')
  desk.clock.pass(HOUR / 2)
  await settle('omar', 2)
  await settle('anna', 3)
  // One millisecond is enough, as messages belong to the time when they were left, however late
  // they are settled.
  const wanted = { begin, end: begin + 1, now: desk.clock.now().getTime() }
  // Omar's message is opened again after 120 minutes and settled after 150, which counts as 1,800
  // seconds; the first hour is dropped. Anna's takes all 150 minutes, 9,000 seconds, and the mean
  // of both is 5,400. Bo's is still pending and adds no time.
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
  expect(handledBands(store, 'leaveMessages', wanted)).toEqual([1, 1, 0, 0, 0])
  expect(countHandledBy(store, 'leaveMessages', 'accessway', wanted)).toMatchObject([
    { key: accessway.line, total: 2 },
    { key: accessway.telegram, total: 1 },
  ])
})

it('counts work orders by the day on which they were made, and what agents did with them', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { store } = desk.office
  const [mia, leo] = [desk.as('mia'), desk.as('leo')]
  const template = { name: 't', fields: '[]', seq: 0 }
  const tmplateid = store.run(store.query.insertInto('work_order_templates').values(template)).id
  const now = () => desk.clock.now().getTime()
  const begin = now()
  const texts = { description: 'x', extra: '[]', attachment: '', ccids: '', followids: '', visitorid: '' }
  for (const hours of [1, 48, 0]) {
    // With 0 hours `due` is 0, and spreading that adds nothing, so the third order has no
    // `expiretime`.
    const due = hours && { expiretime: now() + hours * 3_600_000 }
    await mia.call('hostWorkOrder', 'addWorkOrder', { ...texts, tmplateid, ...due })
  }
  desk.clock.pass(2 * HOUR)
  const reply = { workorderid: 1, msgtype: 1, accessway: 0, visitorid: '', reminder: 0 } as const
  const content = JSON.stringify({ contenttype: 0, content: 'hi' })
  await leo.call('hostWorkOrder', 'addWorkOrderMessage', { ...reply, content } as never)
  // Each order is taken and then resolved; the third is left alone and stays the unresolved and
  // unassigned one.
  for (const id of [1, 2]) {
    const taken = { id, assignedoid: leo.id, assignedgid: 1, state: 1 } as const
    await leo.call('hostWorkOrder', 'updateWorkOrder', taken)
    await leo.call('hostWorkOrder', 'updateWorkOrder', { id, handleroid: 0, handlergid: 0, state: 3 })
  }
  const wanted = { begin, end: begin + 2 * 86_400_000, now: now() }
  // Overdue is the first order, due after one hour but resolved after two.
  const counted = { total: 3, resolved: 2, unresolved: 1, overdue: 1, unassigned: 1, firstResponse: 7_200 }
  expect(countHandled(store, 'workOrders', wanted)).toMatchObject(counted)
  expect(handledTrend(store, 'workOrders', wanted, 'day').map(({ total }) => total)).toEqual([3, 0, 0])
  // Mia made all three orders, but none was assigned to her.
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
