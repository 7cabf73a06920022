/*
 * Tests how answers pass between a work order and the customer's conversation, in an office with a
 * clock that the tests move. Each test adds a customer and a work order, replies as mia, and then
 * compares what the customer got with what the order shows. They cover edits and recalls,
 * translation, the end of a talk, and answers that can't be delivered. `toMatchObject` also
 * compares the length of an array, so a message too many in an order fails the test.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { LeaveSession } from '@/contract/leaveMessages'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { saveSetting } from '@/cloud/ground/settings/records'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { got, startOffice } from '@/cloud/testing/startOffice'

it('follows what was recalled or worded anew in the conversation, and settles nothing that was left there', async () => {
  // With this rule, what the customer writes is left as a message instead of waiting for an agent
  // in a chat.
  const { desk, add, said, reply } = await startOffice({
    area: { routing: { rules: () => ({ to: 'leaveMessage' }) } },
  })
  const mia = desk.as('mia')
  addVisitor(desk, 'omar', { accessway: accessway.web })
  write(desk, 'omar', 'Is it back?')
  const order = await add('mia', { visitorid: 'omar' })
  await reply('mia', order, 'Tomorow')
  await reply('mia', order, 'For friends')
  const left = async () => {
    const query = { page: 1, size: 20, search: { order: '1' as const } }
    const [{ sessionid, status }] = (await mia.call('hostLeave', 'leaveGetLeaveMsg', query)).sessions as [
      LeaveSession,
    ]
    return {
      status,
      entries: (await mia.call('hostLeave', 'leaveGetLeaveMessage', { sessionid })).messages.length,
    }
  }
  // The customer's question and both answers make three entries, while status 0 shows that
  // answering from the order didn't settle the message.
  expect(await left()).toEqual({ status: 0, entries: 3 })

  const [first, second] = desk.office.store
    .statement('SELECT id FROM messages WHERE msgtype = 3 ORDER BY id')
    .pluck()
    .all()
    .map(String) as [string, string]
  // The conversation holds markup, so the new text is sent escaped; the order is expected to show
  // it as plain text, with real angle brackets.
  await mia.call('hostChat', 'editMsg', {
    visitorid: 'omar',
    msgid: first,
    content: 'Tomorrow &lt;noon&gt;',
  })
  expect(mia.last('JSWorkOrder.messagesChanged')).toEqual([order])
  saveSetting(desk.office.store, 'cmundo', { enable: 1, timespan: 2 })
  await mia.call('hostChat', 'undoMsg', 'omar', second)
  // One entry is left: the first answer in its new wording. The recalled one has gone from the
  // order, too.
  expect(await said('mia', order)).toMatchObject([{ content: 'Tomorrow <noon>' }])
})

it('answers in the language of the customer, and never as typed where nobody can translate', async () => {
  const { desk, add, said, reply } = await startOffice({ agents: ['mia'] })
  addVisitor(desk, 'omar', { accessway: accessway.line })
  write(desk, 'omar', 'The leg is broken')
  const order = await add('mia', { visitorid: 'omar' })
  const answer = () => reply('mia', order, '明天寄出', { to_lang: 'en' })
  // No engine is set yet, so the answer is refused as a whole. The list at the end shows that no
  // trace of this attempt was kept.
  await expect(answer()).rejects.toMatchObject({ code: 1047 })

  desk.office.engines.translate = async () => 'Sent tomorrow'
  const note = { replytype: 1, to_lang: 'en' } as const
  // All three start together, and only the first has to wait for a translation. The customer must
  // still get it before 'YT123', and the note stays untranslated and unsent although it names a
  // language.
  await Promise.all([answer(), reply('mia', order, 'YT123'), reply('mia', order, '客户很急', note)])
  expect(got(desk, 'omar')).toEqual(['Sent tomorrow', 'YT123'])
  expect(await said('mia', order)).toMatchObject([
    { content: 'Sent tomorrow', original: '明天寄出' },
    { content: 'YT123' },
    { content: '客户很急', replytype: 1 },
  ])
})

it('hears of a customer for one more day once it is resolved', async () => {
  const { desk, add, said, reply } = await startOffice()
  addVisitor(desk, 'omar', { accessway: accessway.line })
  write(desk, 'omar', 'The leg is broken')
  const order = await add('mia', { visitorid: 'omar' })
  await reply('mia', order, 'A new one comes today')
  await desk
    .as('mia')
    .call('hostWorkOrder', 'updateWorkOrder', { id: order, handleroid: 0, handlergid: 0, state: 3 } as never)
  // The clock is moved in minutes. 'It fits' comes 20 hours after the order was resolved and is
  // kept; the question after 40 hours is not, since the day runs from the resolution and not from
  // the customer's last message.
  await desk.pass(20 * 60)
  write(desk, 'omar', 'It fits')
  await desk.pass(20 * 60)
  write(desk, 'omar', 'Do you sell tables?')
  expect(await said('mia', order)).toMatchObject([
    { content: 'A new one comes today' },
    { acttype: 9 },
    { content: 'It fits' },
  ])
})

it('hears nothing of a customer who answers what the company has sent to many', async () => {
  const { desk, add, said, reply } = await startOffice()
  addVisitor(desk, 'omar', { accessway: accessway.line })
  write(desk, 'omar', 'The leg is broken')
  const order = await add('mia', { visitorid: 'omar' })
  await reply('mia', order, 'Which one?')
  // The reply has tied the customer to the order; this mailing unties them, so the next message
  // stays out of it.
  reachOut(desk.office, 'omar', { contenttype: 0, content: '{"content":"Sale!"}' })
  write(desk, 'omar', 'Sofas, too?')
  expect(await said('mia', order)).toMatchObject([{ content: 'Which one?' }])
})

it('keeps an answer that does not reach the customer, and tells why', async () => {
  const { desk, add, said, reply } = await startOffice()
  const at = desk.clock.now().getTime()
  addVisitor(desk, 'late', { accessway: accessway.whatsapp })
  addVisitor(desk, 'blocked', { accessway: accessway.line, isblack: 1 })
  addVisitor(desk, 'gone')
  write(desk, 'late', 'hello')
  write(desk, 'gone', 'hello')
  const { live } = desk.office.chat
  live.changeSession(live.get('gone')!, { status: 0, endtime: at, leavetime: at })
  // 25 hours, so that the message of `late` is more than a day old when the answer goes out.
  desk.clock.pass(25 * 60)
  // The order without a customer gives 'nobody', and so does the visitor called `blocked`, who has
  // never written.
  const cases = [
    ['', 'nobody'],
    ['late', 'late'],
    ['gone', 'gone'],
    ['blocked', 'nobody'],
  ] as const
  for (const [visitorid, reason] of cases) {
    const order = await add('mia', { visitorid })
    expect(await reply('mia', order, 'hi')).toMatchObject({ workorderid: order, unsent: reason })
    expect((await said('mia', order)).at(-1)).toMatchObject({ unsent: reason })
    expect(got(desk, visitorid)).toEqual([])
  }
})
