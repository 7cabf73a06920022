/*
 * Checks conversion goals through the operations that agents call, with visitors who open pages in
 * between. The first test follows which openings count, on which days, and what disabling and
 * deleting a goal does to the numbers. The second covers taken names and a full list.
 */
import { expect, it } from 'vitest'
import { MOST_GOALS } from '@/contract/conversionGoals'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { addTrack } from '@/cloud/visitor/arrival'

const shop = 'https://shop.test'
const day = 86_400_000

async function openDesk() {
  const desk = await startDesk()
  const { office, clock } = desk
  const { call } = desk.as('mia')
  const now = clock.now().getTime()
  return {
    desk,
    call,
    now,
    add: (name: string, kind: 0 | 1, url: string) =>
      call('hostInteraction', 'post cvtarget/add', { name, kind, url }),
    // `now` is read once when the desk opens, so `read()` still asks for the first day after the
    // clock has moved on.
    read: (starttime = now, endtime = now) =>
      call('hostInteraction', 'post cvtarget/list', { starttime, endtime }),
    open: (visitorid: string, path: string) =>
      addTrack(office, beginVisit(office, visitorid), { url: shop + path, title: '', referrer: '' }),
  }
}

it('counts the pages that visitors reach after a conversation, on the days that are asked for', async () => {
  const { desk, call, now, add, read, open } = await openDesk()
  const thanks = await add('Thanks', 0, `${shop}/Thanks/`)
  const order = await add('Order', 1, '/order')
  for (const visitorid of ['omar', 'lena']) addVisitor(desk, visitorid)
  // Opened before any message, so neither counts. '/sofa' comes last so that the next '/thanks' is
  // a different page from the one before.
  for (const path of ['/thanks', '/sofa']) open('omar', path)
  write(desk, 'omar', 'hello')
  // Thanks gets 1, as '/thanks?again' does not equal its address. Order gets 2, from '/order/1'
  // and '/order/2'; '#sizes' is still the same page.
  for (const path of ['/thanks', '/order/1', '/order/1#sizes', '/order/2', '/thanks?again'])
    open('omar', path)
  // Lena has not written: she adds to the two visitors, but not to the conversations or the hits.
  open('lena', '/thanks')
  desk.clock.pass(24 * 60)
  open('omar', '/order/3')

  const hitsOf = (answer: Awaited<ReturnType<typeof read>>) =>
    answer.statistics.map(({ cvtid, hits }) => [cvtid, hits])
  const today = await read()
  expect(today.list.map(({ name }) => name)).toEqual(['Order', 'Thanks'])
  expect(today.statistics[0]).toEqual({ cvtid: 0, visitorcount: 2, sessioncount: 1, hits: 0 })
  expect(hitsOf(today).slice(1)).toEqual([
    [thanks.id, 1],
    [order.id, 2],
  ])
  expect(hitsOf(await read(now, now + day)).at(-1)).toEqual([order.id, 3])

  await call('hostInteraction', 'post cvtarget/enable', { id: order.id, state: 0 })
  // A disabled goal gains no hits but keeps its 3.
  open('omar', '/order/4')
  expect(hitsOf(await read(now, now + day)).at(-1)).toEqual([order.id, 3])
  await call('hostInteraction', 'post cvtarget/delete', { id: order.id })
  expect(hitsOf(await read(now, now + day))).toEqual([
    [0, 0],
    [thanks.id, 1],
  ])
})

it('refuses names that are taken, and more goals than a company can have, with codes of their own', async () => {
  const { call, add } = await openDesk()
  const first = await add('1', 0, shop)
  for (let number = 2; number <= MOST_GOALS; number++) await add(String(number), 0, shop)
  // The list is full here, yet the taken name is reported, because it is checked first.
  await expect(add('1', 0, shop)).rejects.toMatchObject({ code: 1016 })
  await expect(add('11', 0, shop)).rejects.toMatchObject({ code: 1017 })
  const rename = (name: string) =>
    call('hostInteraction', 'post cvtarget/update', { id: first.id, name, kind: 1, url: shop })
  await expect(rename('2')).rejects.toMatchObject({ code: 1016 })
  // Its own name is no clash, since the search for taken names leaves out the goal's own id.
  await rename('1')
})
