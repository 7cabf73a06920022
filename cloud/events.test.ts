/*
 * Checks on a running desk that a failing recorder or listener stays without effect on the others,
 * and that a change that is rolled back leaves neither events nor jobs behind.
 */
import { expect, it } from 'vitest'
import { job } from '@/cloud/ground/jobs'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

const fail = () => {
  throw new Error('odd')
}

it('hurts nobody when somebody fails who hears of a message or records it', async () => {
  const log: string[] = []
  const heard: string[] = []
  const desk = await startDesk({
    log: { error: (message) => void log.push(message) },
    area: {
      hears: { message: fail },
      records: {
        // Writes before it fails, so that the empty remark at the end proves that a failed
        // recorder's own changes are undone while the message stays.
        message({ store }, { visitorid }) {
          store.run(
            store.query.updateTable('visitors').set({ remark: 'lost' }).where('visitorid', '=', visitorid),
          )
          fail()
        },
      },
    },
  })
  const { events, store } = desk.office
  await openWindows(desk)
  addVisitor(desk, 'omar')
  events.on('message', ({ message }) => heard.push(message.content))
  write(desk, 'omar', 'hello')
  // Listeners run in a microtask after the commit, so nothing is heard until the test yields once.
  expect(heard).toEqual([])
  await Promise.resolve()
  expect(heard.at(-1)).toContain('hello')
  // As sets, these tell which failures were logged, however often each occurred.
  expect(new Set(log)).toEqual(new Set(['recording "message"', 'hearing of "message"']))
  expect(store.all(store.query.selectFrom('visitors').select('remark'))).toEqual([{ remark: '' }])
})

it('tells and orders nothing of what was not stored', async () => {
  const heard: string[] = []
  const done: string[] = []
  const push = job<{ visitorid: string }>({
    name: 'push',
    change: (_, { visitorid }) => void done.push(visitorid),
  })
  const desk = await startDesk({
    area: {
      jobs: [push],
      hears: { begun: (_, { visitorid }) => void heard.push(visitorid) },
      records: { begun: ({ jobs }, { visitorid }) => jobs.add(push, { visitorid }) },
    },
  })
  for (const visitorid of ['omar', 'ana']) addVisitor(desk, visitorid)
  const change = () => {
    write(desk, 'omar', 'hello')
    fail()
  }
  // The message to omar is written inside the outer change, whose error undoes it together with
  // the job and the waiting event; only ana is left.
  expect(() => desk.office.store.write(change)).toThrow('odd')
  write(desk, 'ana', 'hello')
  await desk.pass(0)
  expect([heard, done]).toEqual([['ana'], ['ana']])
})
