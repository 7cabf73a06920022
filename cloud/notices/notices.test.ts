/*
 * Tests notices through the operations that a screen calls, with two agents on one desk. Notices
 * are written straight into the table, since the tested operations only read and mark them.
 */
import { expect, it } from 'vitest'
import { startDesk } from '../testing/startDesk'

/**
 * Without receivers the text becomes '[]', a notice for everybody.
 */
const post = ({ office }: Awaited<ReturnType<typeof startDesk>>, title: string, receivers: number[] = []) =>
  office.store.run(
    office.store.query.insertInto('notices').values({
      title,
      content: '',
      createtime: '2026-03-02 10:00:00',
      receivers: JSON.stringify(receivers),
    }),
  )

it('gives the notices meant for the agent, newest first, on pages that a new one doesn’t shift', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const mia = desk.as('mia')
  for (const title of ['1', '2', '3']) post(desk, title)
  post(desk, 'for omar', [desk.as('omar').id])
  post(desk, 'for mia', [mia.id])

  // Mia may see four of the five: her own and the three for everybody. The newest two fill the
  // page.
  const first = await mia.call('hostMain', 'loadNotifyData', { cursor: 0, size: 2 })
  expect(first.messages.map(({ title }) => title)).toEqual(['for mia', '3'])
  // Its id is above the cursor, so the second page still goes on below '3'.
  post(desk, 'new')
  const second = await mia.call('hostMain', 'loadNotifyData', { cursor: first.nextcursor, size: 2 })
  expect(second.messages.map(({ title }) => title)).toEqual(['2', '1'])
  expect(second.nextcursor).toBe(0)
})

it('keeps what each agent has read, and tells the new count', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const [mia, omar] = [desk.as('mia'), desk.as('omar')]
  for (const title of ['1', '2', '3']) post(desk, title)
  post(desk, 'for omar', [omar.id])
  const load = async () => (await omar.call('hostMain', 'loadNotifyData', { cursor: 0, size: 20 })).messages

  // Omar's newest is the one for him alone, followed by '3'.
  const [own, third] = await load()
  await mia.call('hostMain', 'notifyMarkSingleRead', { id: third!.id })
  // Mia isn't among its receivers, so this marks nothing, and her count stays at 3 - 1 = 2.
  await mia.call('hostMain', 'notifyMarkSingleRead', { id: own!.id })
  expect(mia.last('JSMain.noticeUpdate')).toEqual([{ nscount: 2 }])
  await omar.call('hostMain', 'notifyMarkAllRead')
  expect(omar.last('JSMain.noticeUpdate')).toEqual([{ nscount: 0 }])
  // Mia's id appears only at '3', not at Omar's own notice above it.
  expect((await load()).map(({ readids }) => readids)).toEqual([
    [omar.id],
    [mia.id, omar.id],
    [omar.id],
    [omar.id],
  ])
})
