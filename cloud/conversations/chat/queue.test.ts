/*
 * Checks when a visitor is let wait, who gets an agent first, and what text tells those who wait
 * their place. Each test starts from a desk whose agent has no room, so whoever comes must queue
 * or leave a message. Settings and agent rows are then changed straight in the store, and the
 * effect is read from the live sessions or from the state that an open chat receives.
 */
import { expect, it } from 'vitest'
import { operatorStatus, visitorStatus } from '@/contract/enums'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { chatState } from '@/cloud/visitor/state'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { beginVisit } from './visitors/visits'

/**
 * The English text holds the placeholder twice, so a replacement of just the first one would fail.
 */
const tip = { default: '前面还有[number]人', en: 'You are number [number]. [number]!' }

/** Mia is there and serves as many as she can. */
async function startFull() {
  const desk = await startDesk({ area: { routing: { leaveMessage: () => ({ to: 'leaveMessage' }) } } })
  const { store, chat } = desk.office
  // With a limit of 0 even an idle agent is full, since 0 < 0 is false, yet she still counts as
  // somebody to wait for.
  store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
  saveSetting(store, 'queueset', { tip, limit: 20, enable: 1 })
  let next = 0
  const come = () => {
    const visitorid = `v${next++}`
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hello')
    // This is the live session itself, not a snapshot: its status goes on changing after it is
    // returned.
    return chat.live.get(visitorid)!
  }
  return { desk, store, come }
}

it('takes visitors up to the company’s limit, as long as somebody is there; others leave a message', async () => {
  const { desk, store, come } = await startFull()
  // The limit counts those ahead: the 21st finds 20 waiting and 20 + 1 - 20 leaves 1 place, while
  // the 22nd finds 21 and gets none.
  for (let place = 1; place <= 21; place++) expect(come().status, String(place)).toBe(visitorStatus.wait)
  expect(come()).toMatchObject({ status: visitorStatus.visit, unserved: 1 })

  // Room for 21 empties the queue into her conversations; a limit of 1 then makes her full again,
  // so the next visitor waits.
  store.run(store.query.updateTable('agents').set({ maxreception: 21 }))
  await desk.pass(1)
  store.run(store.query.updateTable('agents').set({ maxreception: 1 }))
  expect(come().unserved).toBe(0)
  saveSetting(store, 'queueset', { tip, limit: 20, enable: 0 })
  expect(come().unserved).toBe(1)
  // Turned on again so that the refusal below can come only from nobody being there.
  saveSetting(store, 'queueset', { tip, limit: 20, enable: 1 })
  store.run(store.query.updateTable('agents').set({ status: 0 }))
  expect(come().unserved).toBe(1)
})

it('gives an agent who gets free to whoever has waited, not to somebody who comes at that moment', async () => {
  const { store, come } = await startFull()
  const first = come()
  store.run(store.query.updateTable('agents').set({ maxreception: 1 }))
  // The queue is served before the newcomer is routed, so the first visitor takes the only free
  // place.
  const second = come()
  expect([first.status, second.status]).toEqual([visitorStatus.chat, visitorStatus.wait])
})

it('tells visitors their place in their own language, anew whenever it changes', async () => {
  const { desk, store, come } = await startFull()
  const address = await listen(desk)
  come()
  // Gives the second visitor a later request time, so that their order doesn't rest on a tie.
  desk.clock.pass(1)
  const { chat } = await openChat(address)
  chat.send(written('hello'))
  const place = (queueText: string) => chat.next('state', ({ state }) => state.queueText === queueText)
  await place('You are number 2. 2!')
  store.run(store.query.updateTable('agents').set({ maxreception: 1 }))
  await desk.pass(1)
  await place('You are number 1. 1!')
})

it('keeps the place of who waits while everybody is away, and has those who come then leave a message', async () => {
  const { desk, come } = await startFull()
  const address = await listen(desk)
  const { visitorid } = come()
  const { chat } = await openChat(address)
  chat.send(written('hello'))
  const place = (queueText: string) => chat.next('state', ({ state }) => state.queueText === queueText)
  await place('You are number 2. 2!')
  const [mia] = desk.agents
  await mia!.call('hostMain', 'changeStatus', operatorStatus.busy, 0)
  // Who is busy takes them later.
  expect(chatState(desk.office, visitorid)).toMatchObject({ online: true, queueText: '前面还有1人' })
  await mia!.call('hostMain', 'changeStatus', operatorStatus.hide, 0)
  const { state } = await place('We have your message and will get back to you soon.')
  // `waiting` counts from 0, so 1 is still the second place, though the text no longer names it.
  expect(state).toMatchObject({ status: visitorStatus.wait, online: false, waiting: 1 })
  addVisitor(desk, 'late')
  beginVisit(desk.office, 'late')
  expect(chatState(desk.office, 'late')).toMatchObject({ online: false, leave: {} })
  write(desk, 'late', 'hello')
  expect(desk.office.chat.live.get('late')).toMatchObject({ status: visitorStatus.visit, unserved: 1 })
  await mia!.call('hostMain', 'changeStatus', operatorStatus.online, 0)
  await place('You are number 2. 2!')

  // What the company has left as it was stands in the visitor's language.
  const usual = { default: '您好，当前等待人数[number]人。客服会尽快来接待您，感谢您的耐心等待。' }
  saveSetting(desk.office.store, 'queueset', { tip: usual, limit: 20, enable: 1 })
  // The session is first in line: index 0 is shown as 1 in both languages.
  expect(chatState(desk.office, visitorid, 'vi').queueText).toContain('vị trí thứ 1')
  expect(chatState(desk.office, visitorid).queueText).toContain('当前等待人数1人')
})
