/*
 * Checks what customers on platforms are told while nobody serves them: that their message was
 * kept, or their place in the queue, in a language they understand and not over and over. The
 * tests start a desk of their own, make the agent mia unavailable in one way or another, let
 * visitors write and time pass, and then read the messages of type autoreply from the store. How
 * mia is unavailable decides which path is taken: signed out or hidden leads to the words about a
 * kept message, busy to the queue.
 */
import { expect, it } from 'vitest'
import { accessway, contentType, msgType, operatorStatus } from '@/contract/enums'
import { signOut } from '@/cloud/company/agents/signIn'
import { setStatus } from '@/cloud/company/agents/status'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { beginWithoutVisit } from '@/cloud/conversations/chat/visitors/visits'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { send } from './replying'

/**
 * Holds no text, so the language has to come from somewhere else.
 */
const picture = { contenttype: contentType.img, content: '{"url":"https://example.com/a.png","thumburl":""}' }

it('tells those who waited in vain on a platform that their message was kept, in the language in which they write', async () => {
  const desk = await startDesk()
  const { office } = desk
  const { store } = office
  // With room for nobody, agents take none of these visitors, although mia is still signed in
  // while they write.
  store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
  // Takes the place of the imported helper within this test. A visitor writes just once, so their
  // id serves as the id of the message too; without a text they send the picture.
  const write = (visitorid: string, lng: string, text?: string) => {
    addVisitor(desk, visitorid, { accessway: accessway.whatsapp, lng })
    const said = text ? { contenttype: contentType.txt, content: JSON.stringify({ content: text }) } : picture
    visitorWrites(office, visitorid, { ...said, clientmsgid: visitorid })
  }
  // The second value is the language known for the visitor, which clear words overrule: Japanese
  // text wins over 'en', an English sentence over 'cn'. A name or a product says too little, so
  // 'cn' stays. Where no language is known the words decide, and for the picture alone the
  // company's language, here Chinese.
  write('traditional', 'en', '轉帳失敗')
  write('japanese', 'en', '椅子の脚が壊れました')
  write('Japanese phone', 'ja', '無料配達')
  write('russian', 'en', 'Стул сломан')
  write('first words', '', 'My chair leg broke')
  write('sentence', 'cn', 'Can you send our voucher again?')
  write('name', 'cn', 'Oak Bench')
  write('longer name', 'cn', 'iPhone 15 pro max 256gb')
  write('tones', 'en', 'Ghế của tôi gãy rồi')
  write('picture alone', '')
  const { id } = desk.as('mia')
  signOut(office, id)
  await desk.pass(1)
  await desk.pass(1)
  // Takes the newest automatic reply of each visitor. Ordered by id, they stand in the order in
  // which they were sent, which the expected list relies on.
  const last = `SELECT visitorid, json_extract(content, '$.content') AS text FROM messages
    WHERE id IN (SELECT max(id) FROM messages WHERE msgtype = ? GROUP BY visitorid) ORDER BY id`
  const told = store.statement(last).all(msgType.autoreply) as { visitorid: string; text: string }[]
  // Twelve characters are enough to tell the languages apart, even Traditional from Simplified
  // Chinese, which differ here from the tenth character on.
  expect(told.map(({ visitorid, text }) => [visitorid, text.slice(0, 12)])).toEqual([
    ['traditional', '已收到您的留言，我們會盡'],
    ['japanese', 'メッセージを受け取りまし'],
    ['Japanese phone', 'メッセージを受け取りまし'],
    ['russian', 'Мы получили '],
    ['first words', 'We have your'],
    ['sentence', 'We have your'],
    ['name', '已收到您的留言，我们会尽'],
    ['longer name', '已收到您的留言，我们会尽'],
    ['tones', 'Chúng tôi đã'],
    ['picture alone', '已收到您的留言，我们会尽'],
  ])
})

it('tells them so as well whose first words come while nobody is there, and once is enough', async () => {
  const desk = await startDesk()
  const { office, clock } = desk
  signOut(office, desk.as('mia').id)
  await desk.pass(30)
  addVisitor(desk, 'ann', { accessway: accessway.wxkefu, lng: 'en' })
  const welcome = { contenttype: contentType.txt, content: '{"content":"Welcome! What do you need?"}' }
  // The welcome goes out with the default type autoreply, so it is counted below. It lacks the
  // unserved mark that replyAlone looks for, and so doesn't pass for the words about a kept
  // message.
  send(office, beginWithoutVisit(office, 'ann'), [welcome])
  const count = office.store.statement('SELECT count(*) FROM messages WHERE msgtype = ?').pluck()
  const heard: unknown[] = []
  for (const text of ['My chair leg broke', 'Can you help?', 'Thanks']) {
    write(desk, 'ann', text)
    heard.push(count.get(msgType.autoreply))
  }
  // That is 25 hours in minutes, just over the day for which replyAlone stays silent.
  clock.pass(25 * 60)
  write(desk, 'ann', 'Is anybody there?')
  // The first 2 is the welcome and the reply to the first message. The next two messages add
  // nothing, and the one after a day brings the third.
  expect([...heard, count.get(msgType.autoreply)]).toEqual([2, 2, 2, 3])
})

it('takes "Solved" for the end also where nobody has taken what was asked before', async () => {
  const desk = await startDesk()
  const { office } = desk
  signOut(office, desk.as('mia').id)
  await desk.pass(30)
  addVisitor(desk, 'ann', { accessway: accessway.line, lng: 'en' })
  write(desk, 'ann', 'My chair leg broke')
  // Two weeks are far more than the day after which the customer would be told again. That the
  // count stays at 1 therefore comes from the word "Solved" and not from the time.
  await desk.pass(14 * 24 * 60)
  write(desk, 'ann', 'Solved')
  const told = office.store.statement('SELECT count(*) FROM messages WHERE msgtype = ?').pluck()
  const left = office.store.statement('SELECT lastmsg FROM leave_messages').pluck()
  // The recorded message must still be the question: "Solved" neither replaces it nor adds a
  // record of its own.
  expect([told.get(msgType.autoreply), left.all()]).toEqual([1, ['My chair leg broke']])
})

it('says it again in the language that follows a first greeting, and goes by those words when only a picture comes', async () => {
  const desk = await startDesk()
  const { office, clock } = desk
  signOut(office, desk.as('mia').id)
  await desk.pass(30)
  const told = office.store
    .statement(`SELECT substr(content ->> 'content', 1, 9) FROM messages WHERE visitorid = ? AND msgtype = ?`)
    .pluck()
  // Lets a visitor without a known language write the texts one after another and returns all
  // automatic replies they got.
  const heard = (visitorid: string, ...texts: string[]) => {
    addVisitor(desk, visitorid, { accessway: accessway.wxkefu, lng: '' })
    for (const text of texts) write(desk, visitorid, text)
    return told.all(visitorid, msgType.autoreply)
  }
  const kept = '已收到您的留言，我'
  // "hi" is answered in English. The Chinese question shows that this was the wrong language, so
  // the reply comes once more in Chinese; the words after it, English ones included, bring no
  // third.
  expect(heard('ann', 'hi', '沙发什么时候到', 'ok', '有人吗', 'hello?')).toEqual(['We have y', kept])
  // Emoji name no language, so the company's is used, and once is enough.
  expect(heard('bo', '😀', '😀')).toEqual([kept])
  // What was written last counts, not what is longest: twelve English sentences don't outweigh one
  // short Chinese one after them.
  expect(heard('cem', 'Where is my parcel? '.repeat(12), '我的包裹到哪了')).toEqual(['We have y', kept])
  clock.pass(25 * 60)
  // A day later a reply is due again. The picture has no words, so the earlier ones still decide
  // for Chinese.
  visitorWrites(office, 'ann', { ...picture, clientmsgid: 'picture' })
  expect(told.all('ann', msgType.autoreply)).toEqual(['We have y', kept, kept])
})

it('tells whoever waits for an agent on a platform their place in the queue, once', async () => {
  const desk = await startDesk()
  const { office } = desk
  // Busy, mia is still to come, so visitors wait in the queue and aren't told that their message
  // was kept.
  setStatus(office, desk.as('mia').id, operatorStatus.busy, 0)
  const tip = { default: 'No. [number]' }
  saveSetting(office.store, 'queueset', { tip, limit: 20, enable: 1 })
  const told = office.store
    .statement("SELECT json_extract(content, '$.content') FROM messages WHERE visitorid = ? AND msgtype = ?")
    .pluck()
  const heard = (visitorid: string) => told.all(visitorid, msgType.autoreply)
  // Both write twice, ann first, which gives her place 1. A website shows the place on its page,
  // so bo gets no message.
  for (const [visitorid, channel] of Object.entries({ ann: accessway.telegram, bo: accessway.web })) {
    addVisitor(desk, visitorid, { accessway: channel })
    for (const text of ['Hello', 'My chair leg broke']) write(desk, visitorid, text)
  }
  expect([heard('ann'), heard('bo')]).toEqual([['No. 1'], []])

  // Once somebody serves them, nothing speaks of the queue any more.
  setStatus(office, desk.as('mia').id, operatorStatus.online, 0)
  await desk.pass(1)
  write(desk, 'ann', 'Are you there?')
  expect(heard('ann')).toEqual(['No. 1'])
})

it('tells who waits while nobody is to come that their message was kept, and not again once all have gone', async () => {
  const desk = await startDesk()
  const { office } = desk
  const { id } = desk.as('mia')
  // Hidden, mia is signed in but doesn't count as somebody who is to come, so the reply is sent at
  // once and not after she has left.
  setStatus(office, id, operatorStatus.hide, 0)
  addVisitor(desk, 'ann', { accessway: accessway.line, lng: 'en' })
  write(desk, 'ann', 'My chair leg broke')
  const told = office.store
    .statement("SELECT substr(json_extract(content, '$.content'), 1, 12) FROM messages WHERE msgtype = ?")
    .pluck()
  expect(told.all(msgType.autoreply)).toEqual(['We have your'])
  signOut(office, id)
  await desk.pass(1)
  await desk.pass(1)
  // Makes sure that the conversation did become unserved. Otherwise the unchanged list below would
  // prove nothing about the second path, where replyUnserved finds its own text as the last answer
  // and stays silent.
  expect(office.chat.live.get('ann')?.unserved).toBeTruthy()
  expect(told.all(msgType.autoreply)).toEqual(['We have your'])
})

// What was told counts from the last message of an agent that the customer can see. Were a note
// taken for one, the count would start anew and the second message would be answered again, giving
// 2.
it('says neither again after a note among agents, of which the customer reads nothing', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const { office } = desk
  const { id, call } = desk.as('mia')
  const count = office.store
    .statement('SELECT count(*) FROM messages WHERE visitorid = ? AND msgtype = ?')
    .pluck()
  saveSetting(office.store, 'queueset', { tip: { default: 'No. [number]' }, limit: 20, enable: 1 })
  // One status for each of the two texts: busy leads to the place in the queue, hidden to the
  // words about a kept message.
  for (const [visitorid, status] of [
    ['queued', operatorStatus.busy] as const,
    ['kept', operatorStatus.hide] as const,
  ]) {
    setStatus(office, id, status, 0)
    addVisitor(desk, visitorid, { accessway: accessway.telegram, lng: 'en' })
    write(desk, visitorid, 'My chair leg broke')
    // The replytype of 1 is what makes this a note among agents.
    await call('hostChat', 'sendText', outgoing(visitorid, 'A regular', undefined, { replytype: 1 }) as never)
    write(desk, visitorid, 'Is anybody there?')
    // The visitor's id is given as the message, so that a failure names the case.
    expect(count.get(visitorid, msgType.autoreply), visitorid).toBe(1)
  }
})
