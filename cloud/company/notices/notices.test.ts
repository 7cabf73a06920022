/*
 * Tests notices from publishing to reading through the operations that pages call, on a desk whose
 * clock the tests move by minutes. The helpers publish a notice and read the first page of the
 * notice centre. The tests cover the order and paging, the unread counts that agents are told,
 * sending at a later hour, deleting, searching, and receivers who are unknown.
 */
import { expect, it } from 'vitest'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'

/** As pages pass it. */
const json = (record: object) => JSON.stringify(record) as never

/**
 * Without a time the status is '0', which sends at once. Without receivers the joined ids are an
 * empty string, which means everybody.
 */
const announce = (agent: TestAgent, title: string, to: TestAgent[] = [], sendtime: number | null = null) =>
  agent.call(
    'hostNotify',
    'notifyAdd',
    json({
      title,
      content: 'text',
      status: sendtime ? '1' : '0',
      sendtime,
      receiverids: to.map(({ id }) => id).join(),
    }),
  )

const read = async (agent: TestAgent) =>
  (await agent.call('hostMain', 'loadNotifyData', { cursor: 0, size: 20 })).messages

const titlesFor = async (agent: TestAgent) => (await read(agent)).map(({ title }) => title)

const everything = { page: 1, size: 20, timebegin: '', timeend: '', title: '' } as const

it('gives the notices meant for the agent, newest first, on pages that a new one doesn’t shift', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const [mia, omar] = [desk.as('mia'), desk.as('omar')]
  for (const title of ['1', '2', '3']) await announce(mia, title)
  await announce(mia, 'for omar', [omar])
  await announce(mia, 'for mia', [mia])

  // Mia may see places 1, 2, 3 and 5, as 4 is for Omar. The first page holds 5 and 3 and leaves 3
  // as the cursor.
  const first = await mia.call('hostMain', 'loadNotifyData', { cursor: 0, size: 2 })
  expect(first.messages.map(({ title }) => title)).toEqual(['for mia', '3'])
  // Takes place 6, above the cursor. With paging by offset it would have pushed '3' onto the
  // second page again.
  await announce(mia, 'new')
  const second = await mia.call('hostMain', 'loadNotifyData', { cursor: first.nextcursor, size: 2 })
  expect(second.messages.map(({ title }) => title)).toEqual(['2', '1'])
  expect(second.nextcursor).toBe(0)
})

it('keeps what each agent has read, and tells the new count', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const [mia, omar] = [desk.as('mia'), desk.as('omar')]
  for (const title of ['1', '2', '3']) await announce(mia, title)
  await announce(mia, 'for omar', [omar])
  // Three for everybody and one for Omar alone.
  expect(omar.last('JSMain.noticeUpdate')).toEqual([{ nscount: 4 }])
  const [own, third] = await read(omar)
  await mia.call('hostMain', 'notifyMarkSingleRead', { id: third!.id })
  // This one is for Omar alone, so Mia's mark is ignored: of her three notices one is read, and
  // the count stays at 2.
  await mia.call('hostMain', 'notifyMarkSingleRead', { id: own!.id })
  expect(mia.last('JSMain.noticeUpdate')).toEqual([{ nscount: 2 }])
  await omar.call('hostMain', 'notifyMarkAllRead')
  expect(omar.last('JSMain.noticeUpdate')).toEqual([{ nscount: 0 }])
  expect((await read(omar)).map(({ readids }) => readids)).toEqual([
    [omar.id],
    [mia.id, omar.id],
    [omar.id],
    [omar.id],
  ])
})

it('sends a notice at its hour, above those sent meanwhile, unless it is deleted before', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const [mia, omar] = [desk.as('mia'), desk.as('omar')]
  const later = desk.clock.now().getTime() + 60 * 60_000
  await announce(mia, 'later', [omar], later)
  await announce(mia, 'never', [omar], later)
  // 23 hours ago by the desk's clock, so it is sent at once instead of waiting.
  await announce(mia, 'late', [omar], later - 24 * 60 * 60_000)
  await announce(mia, 'now')
  const { notifications } = await mia.call('hostNotify', 'notifyListByPage', json(everything))
  // The publisher's list goes by id, the order of writing, whether a notice has been sent or not.
  expect(notifications.map(({ title }) => title)).toEqual(['now', 'late', 'never', 'later'])
  expect(notifications.at(-1)).toMatchObject({ sendtime: later, senderid: mia.id, receiverids: `${omar.id}` })

  await mia.call('hostNotify', 'notifyDel', json({ id: notifications[2]!.id }))
  // One minute before the hour nothing has changed for Omar yet.
  await desk.pass(59)
  expect(await titlesFor(omar)).toEqual(['now', 'late'])
  await desk.pass(1)
  // 'later' has the lowest id but got its place last, so it stands on top. 'never' was deleted
  // while it waited and doesn't come.
  expect(await titlesFor(omar)).toEqual(['later', 'now', 'late'])
  expect(omar.last('JSMain.noticeUpdate')).toEqual([{ nscount: 3 }])

  // Takes away 'later' and 'late', both sent already, so Omar is told a new count with just 'now'
  // left.
  await mia.call('hostNotify', 'notifyBatchDel', [notifications[3]!.id, notifications[1]!.id])
  expect(omar.last('JSMain.noticeUpdate')).toEqual([{ nscount: 1 }])
})

it('finds notices by title and time, and gives the last page for one past the end', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  for (const title of ['sale 1', 'rota', 'sale 2', 'sale 3']) {
    await announce(mia, title)
    await desk.pass(1)
  }
  const start = new Date('2026-03-02T10:00:00').getTime()
  const find = async (query: object) => {
    const answer = await mia.call('hostNotify', 'notifyListByPage', json({ ...everything, ...query }))
    return [answer.page, answer.count, ...answer.notifications.map(({ title }) => title)]
  }
  // Three titles match, which makes two pages of 2. Page 3 falls back to page 2, where the oldest
  // match stands alone.
  expect(await find({ title: 'sale', page: 3, size: 2 })).toEqual([2, 3, 'sale 1'])
  // The notices are a minute apart, and both ends of the span count: 'rota' lies on the first,
  // 'sale 2' on the last.
  expect(await find({ timebegin: start + 60_000, timeend: start + 120_000 })).toEqual([
    1,
    2,
    'sale 2',
    'rota',
  ])
  // The sign is searched for as it stands and not as a wildcard. No match still gives page 1.
  expect(await find({ title: '%' })).toEqual([1, 0])
})

it('refuses receivers who have left, since nobody left would mean everybody', async () => {
  const desk = await startDesk()
  const nobody = { ...desk.as('mia'), id: 7 }
  await expect(announce(desk.as('mia'), 'secret', [nobody])).rejects.toMatchObject({ code: 1030 })
})
