/*
 * Plays whole conversations in a shop started anew for each test, and checks what visitors are
 * told, who serves them and what is stored. A test changes settings or posts a flow, lets visitors
 * write, and then polls for the outcome or runs the waiting jobs with `settle()`, since replies
 * come after `write` has returned. Flows are JSON lists of nodes joined by their targets, and come
 * into use when `dialog_prepare` names their id as `fid`. `desk.pass(1)` moves time far enough for
 * waits of 30 and 60 seconds to end.
 */
import { expect, it } from 'vitest'
import { feedbackTypes } from '@/contract/flows/dialogue/message'
import { contentType, visitorStatus } from '@/contract/enums'
import type { ShownMessage } from '@/contract/visitorLink'
import { agent, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { end } from '@/cloud/conversations/chat/acts/end'
import { unansweredIn } from '@/cloud/conversations/chat/turn/unanswered'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { changeCustomer, customerRecord } from '@/cloud/crm/customers/records'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { chatState } from '@/cloud/visitor/state'
import { askForPerson } from './live/person'
import { suggested } from './live/suggesting'

it('answers visitors from its knowledge, asks back, and hands over what it doesn’t understand twice', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'delivery how long')
  await expect.poll(() => said('ann')).toEqual(['Three days.'])
  // `currentoperatortype` 1 goes with the id of an AI employee, 0 with that of an agent. The tests
  // below tell by it whether a conversation has been handed over.
  expect(chat.live.get('ann')).toMatchObject({ currentoperatorid: robotid, currentoperatortype: 1 })

  write(desk, 'ann', 'returning something')
  const returns = ['How do I return an item?', 'How do I return a gift?']
  // `said` gives a plain reply as a string and a list of questions as an array of their texts.
  await expect.poll(() => said('ann')[1]).toEqual(returns)
  // Near enough to be answered, but to which of them?
  write(desk, 'ann', 'can i give it back')
  await expect.poll(() => said('ann')[2]).toEqual(returns)
  // "The second one" in Chinese. `chosenBy` finds it in the list remembered from the turn before,
  // whose second entry is the gift.
  write(desk, 'ann', '第二个')
  await expect.poll(() => said('ann')[3]).toBe('With the card.')
  // The list is no longer there to choose from.
  write(desk, 'ann', '2')
  // The reply before this was an answer without a list, and the message was neither the first nor
  // small talk, so `answer` dropped `offered`. A bare "2" now means nothing.
  await expect.poll(() => said('ann')[4]).toMatch('抱歉')

  write(desk, 'ann', 'can i give it back')
  // Both questions must be offered, but their order doesn't matter here.
  await expect.poll(() => said('ann')[5]).toEqual(expect.arrayContaining(returns))
  // A colleague rewords it meanwhile.
  store.statement(`UPDATE faqs SET question = 'Something else' WHERE question = ?`).run(returns[1])
  // The statement above changes the row without going through the calls that edit knowledge, so
  // the revision has to be raised by hand.
  store.statement('UPDATE knowledge_bases SET revision = revision + 1').run()
  // The visitor picks the old wording, which is no longer in the knowledge. It still works because
  // the memory holds `offeredids` beside the words that were shown.
  write(desk, 'ann', returns[1]!)
  await expect.poll(() => said('ann')[6]).toBe('With the card.')

  write(desk, 'ann', 'qwertz')
  // The second miss in a row, after which an agent takes over.
  write(desk, 'ann', 'uiop')
  await expect.poll(() => chat.live.get('ann')?.currentoperatortype).toBe(0)
  expect(desk.as('mia').id).toBe(chat.live.get('ann')!.currentoperatorid)
})

it('takes small talk for no question, unless the company itself answers it', async () => {
  // The first two answers share just common words such as "you" and "all" with the small talk
  // below, and must not be drawn in by it. The third is a greeting that the company answers in its
  // own words, so it wins over the general line.
  const { desk, said } = await startShop({
    answers: {
      'Do you have a size guide?': { contenttype: '0', content: 'At the end of each page.' },
      'Where can I see all of it?': { contenttype: '0', content: 'In our shop.' },
      'Good evening': { contenttype: '0', content: 'Good evening from Riga!' },
    },
  })
  const guide = 'Tell us briefly what it is about and we will help.'
  addVisitor(desk, 'ann', { lng: 'en' })
  // "good evening!" differs from the stored question in case and in its sign, and still has to
  // find it.
  for (const text of ['How are you?', "That's all", 'hi', 'good evening!']) write(desk, 'ann', text)
  await desk.office.jobs.settle()
  expect(said('ann')).toEqual([
    guide,
    'All right. Just ask if there is anything else.',
    guide,
    'Good evening from Riga!',
  ])
})

it('thanks who leaves a number with a wish that it doesn’t understand, but not who asks something', async () => {
  const { desk, said } = await startShop()
  // Each visitor has a message and the one line expected back. Ann and Ben leave a number along
  // with a wish and are thanked. Cid's number stands inside a question, and Dan's text is nine
  // lines of filler before a question without any number, so these two hear that they weren't
  // understood.
  const wishes = {
    ann: ['想买沙发，我的电话是 13877776666', '已收到您的联系方式，谢谢！'],
    ben: ['I want a red sofa, my number is 07700 900333', 'Thank you, we have your contact details.'],
    cid: ['Is 13877776666 your number?', 'Sorry, I am not sure what you mean.'],
    dan: [`${'  at the next step of the order\n'.repeat(9)}这个报错怎么解决？`, '抱歉，我不太理解您的意思~'],
  }
  for (const [visitor, [text]] of Object.entries(wishes)) {
    // The language decides the wording: Ann and Dan expect Chinese lines, the other two English
    // ones.
    addVisitor(desk, visitor, { lng: ['ann', 'dan'].includes(visitor) ? 'cn' : 'en' })
    write(desk, visitor, text!)
  }
  await desk.office.jobs.settle()
  for (const [visitor, [, line]] of Object.entries(wishes)) expect(said(visitor)).toEqual([line])
})

it('says what the company has left as the system words it in the visitor’s language', async () => {
  const { desk, store, robotid, said } = await startShop()
  const process = readSetting(store, 'dialog_process', robotid)
  // This is the one line that the company has reworded. It reaches an English visitor in Chinese
  // as it was written, while lines still in the system's wording come in English.
  saveSetting(store, 'dialog_process', { ...process, fallbackguide: '我们的同事马上来。' }, robotid)
  addVisitor(desk, 'ann', { lng: 'en' })
  // A picture never gets as far as the search for answers: `answer` returns early with one of the
  // two phrases for pictures, depending on `imgenabled`.
  const picture = { contenttype: contentType.img, content: JSON.stringify({ url: 'https://x.test/a.png' }) }
  visitorWrites(desk.office, 'ann', { ...picture, clientmsgid: 'picture' })
  // Settled by itself, so that the first reply belongs to the picture and not to the texts that
  // follow.
  await desk.office.jobs.settle()
  for (const text of ['returning something', 'qwertz', 'uiop']) write(desk, 'ann', text)
  await desk.office.jobs.settle()
  expect(said('ann')).toEqual([
    'Hello! Please describe in words what you need and I will do my best to help.',
    ['How do I return an item?', 'How do I return a gift?'],
    '我们的同事马上来。',
  ])
  // `said` shows a list by its questions alone, so the sentence above them has to be looked up in
  // the stored messages.
  const list = store.statement(
    `SELECT content FROM messages WHERE content LIKE '%Which of these do you mean?%'`,
  )
  expect(list.all()).toHaveLength(1)
})

it('gives a visitor who says a keyword to the agents named for it', async () => {
  const { desk, store, chat, robotid } = await startShop()
  const leo = desk.as('leo').id
  const keyword = { keyword: 'Person', mode: 0, state: 1, allot: 1, unmatch: 1 } as const
  // With `allot` 1 the conversation goes to `targets`, which the setting keeps as JSON text inside
  // the rule.
  const keywords = [{ ...keyword, targets: JSON.stringify([{ oid: leo, gid: 1 }]) }]
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords }, robotid)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'hello')
  // The keyword is "Person": it must be heard in small letters and within a longer sentence.
  write(desk, 'ann', 'a person, please')
  await expect
    .poll(() => chat.live.get('ann'))
    .toMatchObject({ currentoperatorid: leo, currentoperatortype: 0 })
})

it('leads visitors along its flow, and goes on by itself when nothing is said', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  const leo = desk.as('leo').id
  const text = (content: string) => [{ contenttype: 0, content }]
  // Two ways lead on from the question. An answer is stored in `address` and goes by `target` to
  // d, which hands over to Leo; 60 seconds without a word go by `silenttarget` to c.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    {
      id: 'b',
      type: 'custom-questions',
      data: {
        messagecontent: 'Where do you live?',
        storagetype: 0,
        storagefield: 'address',
        silentprobe: 1,
        silentopensecond: 60,
        silenttarget: 'c',
      },
      target: 'd',
    },
    { id: 'c', type: 'message', data: { messages: text('Still there?') }, target: null },
    { id: 'd', type: 'tomanual', data: { operators: String(leo) }, target: null },
  ]
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', {
    name: 'Homes',
    flow_info: '{}',
    flow_data: JSON.stringify(nodes),
  })
  // No knowledge base is named, so what is said below comes from the flow and not from the shop's
  // answers.
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  for (const visitorid of ['ann', 'bob']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hi')
    await expect.poll(() => said(visitorid)).toEqual(['Where do you live?'])
  }
  // Ann answers and Bob doesn't, so that one flow shows both ways out of the same question.
  write(desk, 'ann', 'Riga')
  await expect
    .poll(() => chat.live.get('ann'))
    .toMatchObject({ currentoperatorid: leo, currentoperatortype: 0 })
  // The answer must have reached the field named by `storagefield`, although the conversation has
  // gone to an agent by now.
  expect(store.statement(`SELECT address FROM customers WHERE visitorid = 'ann'`).get()).toEqual({
    address: 'Riga',
  })

  // Time has to move before the jobs are settled; until then Bob's 60 seconds aren't over and
  // nothing is due.
  desk.pass(1)
  await desk.office.jobs.settle()
  await expect.poll(() => said('bob')).toEqual(['Where do you live?', 'Still there?'])
})

it('goes on with its knowledge where its flow ends without a word', async () => {
  const { desk, store, robotid, said } = await startShop()
  // The last node just sets a field of the customer and has no target, so the flow ends without
  // having said anything.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'assign', data: { assignlist: [{ assigntype: 0, field: 'remark', value: 'met' }] } },
  ]
  const flow = { name: 'Met', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  // Unlike in the tests where the flow speaks alone, the rest of the setting is kept: its
  // knowledge bases are needed for the answer.
  saveSetting(store, 'dialog_prepare', { ...readSetting(store, 'dialog_prepare', robotid), fid }, robotid)
  // `msgs` holds the lines for what isn't understood. Bob's question is unknown, so he gets the
  // first of them.
  const { msgs } = readSetting(store, 'dialog_process', robotid)
  for (const [visitorid, text, replies] of [
    ['ann', 'How long does delivery take?', ['Three days.']],
    ['bob', 'Will it rain tomorrow?', [msgs[0]]],
  ] as const) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, text)
    await expect.poll(() => said(visitorid)).toEqual(replies)
    // The replies would look the same without the flow. The remark proves that it ran before the
    // knowledge was asked.
    const customer = store.statement('SELECT remark FROM customers WHERE visitorid = ?').get(visitorid)
    expect(customer).toEqual({ remark: 'met' })
  }
})

it('sends what comes later after its time, and leaves out what nobody waits for who has written', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { call } = desk.as('mia')
  // The flow below refers to this variable as field "1" with `assigntype` 1, so it has to be the
  // first one added. With `assigntype` 0, as in the test before, the field is one of the
  // customer's.
  await call('hostRobot', 'post var/add', { name: 'city', remark: '' })
  // `delay` is in seconds, and 0 sends the message at once.
  const message = (content: string, delay = 0) => ({ contenttype: 0, content, delay })
  const messages = [message('Hello from {&city}.'), message('Look at our sofas.', 30)]
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    {
      id: 'b',
      type: 'assign',
      data: { assignlist: [{ assigntype: 1, field: '1', value: 'Riga' }] },
      target: 'c',
    },
    { id: 'c', type: 'message', data: { messages, nonpush: 1 }, target: null },
  ]
  const drawn = { flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await call('hostRobotFlow', 'post flow/add', { name: 'Hello', ...drawn })
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  for (const visitorid of ['ann', 'bob']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hi')
    await expect.poll(() => said(visitorid)).toEqual(['Hello from Riga.'])
  }
  // Ann writes while the second message is still waiting, and Bob stays silent. That is the whole
  // difference between them.
  write(desk, 'ann', 'wait')
  desk.pass(1)
  await expect.poll(() => said('bob')).toEqual(['Hello from Riga.', 'Look at our sofas.'])
  // Checked after Bob has his late message: by then its time has come, so its absence for Ann
  // means that it was left out and isn't merely pending.
  expect(said('ann')).not.toContain('Look at our sofas.')
})

it('asks one thing at a time who has chosen a way before its menu came', async () => {
  const { desk, store, robotid, said } = await startShop()
  // The buttons belong to a message that waits 30 seconds, so a visitor can write before seeing
  // them.
  const menu = {
    messages: [{ contenttype: 0, content: 'Welcome.', delay: 30 }],
    feedbacktype: feedbackTypes.buttons,
    feedbacks: [{ key: 'fb-1', name: 'Repairs', target: 'c' }],
  }
  // No node leads to d. Its expression is matched against what the visitor writes, and "repair"
  // jumps from there to c, the same node to which the button leads.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'message', data: menu, target: null },
    { id: 'c', type: 'custom-questions', data: { messagecontent: 'Which order?' }, target: null },
    { id: 'd', type: 'secondary-regular', data: { list: [{ expression: 'repair', target: 'c' }] } },
  ]
  const flow = { name: 'Repairs', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  addVisitor(desk, 'ann')
  for (const text of ['hi', 'repair']) {
    write(desk, 'ann', text)
    // Settling after each message makes sure that the flow has begun and its greeting is waiting
    // when "repair" arrives.
    await desk.office.jobs.settle()
  }
  // Time has not been moved, yet "Welcome." is there: the jump sends the waiting message at once,
  // ahead of the new question.
  expect(said('ann')).toEqual(['Welcome.', 'Which order?'])
  // The search is for the button's name. Ann's own "repair" lacks the last letter and can't be
  // counted by mistake.
  const buttons = `SELECT count(*) FROM messages WHERE content LIKE '%Repairs%'`
  expect(store.statement(buttons).pluck().get()).toBe(0)
})

it('says its greeting before the question to which the visitor went on, and hears the answer', async () => {
  const { desk, store, robotid, said } = await startShop()
  // A question that stores its answer nowhere; with `null` as its target the flow ends after it.
  const ask = (id: string, messagecontent: string, target: string | null) => ({
    id,
    type: 'custom-questions',
    data: { messagecontent },
    target,
  })
  const greeting = { messages: [{ contenttype: 0, content: 'Welcome.', delay: 30 }] }
  // The greeting leads to c, while "repair" goes by d to e. When Ann writes it, both the greeting
  // and the question after it are still to come.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'message', data: greeting, target: 'c' },
    ask('c', 'How are you?', null),
    { id: 'd', type: 'secondary-regular', data: { list: [{ expression: 'repair', target: 'e' }] } },
    ask('e', 'Which order?', 'f'),
    ask('f', 'What broke?', null),
  ]
  const flow = { name: 'Repairs', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  addVisitor(desk, 'ann')
  // The third message has to go to "Which order?", the question asked last, which leads on to f.
  // Taken for the answer to "How are you?", it would end the flow, since c has no target.
  for (const text of ['hi', 'repair', 'QC20260301']) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual(['Welcome.', 'How are you?', 'Which order?', 'What broke?'])
})

it('takes no message for the answer to a question that is still to come, and asks nobody again who has answered', async () => {
  const { desk, store, robotid, said } = await startShop()
  const message = (content: string, delay = 0) => ({ messages: [{ contenttype: 0, content, delay }] })
  // The question comes after a greeting that waits 30 seconds, and a reply without a number is
  // asked back after another 30. Both gaps are used below.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'message', data: message('Welcome.', 30), target: 'c' },
    {
      id: 'c',
      type: 'askphone',
      data: {
        messagecontent: 'Your number?',
        replytype: 1,
        backaskdata: [{ content: 'With digits!', delay: 30 }],
      },
      target: 'd',
    },
    { id: 'd', type: 'message', data: message('Thanks.'), target: null },
  ]
  const drawn = { flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk
    .as('mia')
    .call('hostRobotFlow', 'post flow/add', { name: 'Numbers', ...drawn })
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  addVisitor(desk, 'ann')
  const writes = async (text: string) => {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  await writes('hi')
  await writes('is anybody there')
  // The second message comes before the question has been put. It is not taken for an answer, and
  // unlike a word that jumps elsewhere in the flow it doesn't hurry the greeting either.
  expect(said('ann')).toEqual([])
  desk.pass(1)
  await desk.office.jobs.settle()
  expect(said('ann')).toEqual(['Welcome.', 'Your number?'])
  // Both are there before either is answered.
  write(desk, 'ann', 'home')
  // "home" alone would call for "With digits!" after 30 seconds, but the number is there before
  // that time is up.
  await writes('0571-8888 6666')
  // Moves past the delay of the line that asks back, to show that it doesn't turn up late.
  desk.pass(1)
  await desk.office.jobs.settle()
  expect(said('ann')).toEqual(['Welcome.', 'Your number?', 'Thanks.'])
  // The hyphen and the space are gone: "0571-8888 6666" is kept as 057188886666.
  expect(customerRecord(desk.office, 'ann')).toMatchObject({ phone: '057188886666' })
})

it('answers a test as it answers visitors, and begins anew when asked', async () => {
  const { desk, store, robotid } = await startShop()
  const { call } = desk.as('mia')
  // No id is needed here: with `hottype` 1 `greet` takes the list as it stands, without looking
  // entries up, and uses 0 for a missing id.
  const hot = [{ question: 'Delivery?' }]
  const first = { prologue: 'Hi!', showhot: 1, hottype: 1, hottip: 'Often asked', hotlist: hot } as const
  saveSetting(store, 'dialog_start', { ...first, hotlist: [...hot] }, robotid)

  const { seqid } = await call('hostRobotFlow', 'post test/start', { robotid })
  // `greet` gives two replies: the prologue, and the list of questions under its tip.
  expect((await call('hostRobotFlow', 'post test/message', { robotid })).msgs).toHaveLength(2)
  const question = { robotid, clientmsgid: '1', contenttype: contentType.txt, content: 'returning an item' }
  await call('hostRobotFlow', 'post test/send', question)
  // Asked from the `seqid` of the start, so the greeting is not among the messages, just the
  // tester's own and the answer.
  const { msgs } = await call('hostRobotFlow', 'post test/sync', { robotid, seqid })
  expect(msgs.map(({ content }) => (JSON.parse(content) as { content: string }).content)).toEqual([
    'returning an item',
    'Within two weeks.',
  ])
  expect(
    await call('hostRobotFlow', 'post test/recquestions', { robotid, question: 'delivery' }),
  ).toMatchObject([{ text: 'How long does delivery take?' }])
  await call('hostRobotFlow', 'post test/restart', { robotid })
  // Starting anew clears everything that was written, and the greeting isn't there yet either.
  expect((await call('hostRobotFlow', 'post test/message', { robotid })).msgs).toEqual([])

  const message = (content: string, delay = 0) => ({ contenttype: 0, content, delay })
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'message', data: { messages: [message('One'), message('Two', 30)] }, target: null },
  ]
  const flow = { name: 'Slow', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  // With detection off the language falls back to Vietnamese, which the last line of this test
  // relies on.
  saveSetting(store, 'lngdetect', { enable: 0, deflang: 'vi' })
  // Reads the whole test from `seqid` 0 and puts `after` behind the texts: the milliseconds until
  // the next message is due, or undefined when nothing is waiting.
  const heard = async () => {
    const { msgs, after } = await call('hostRobotFlow', 'post test/sync', { robotid, seqid: 0 })
    return [...msgs.map(({ content }) => (JSON.parse(content) as { content: string }).content), after]
  }
  await call('hostRobotFlow', 'post test/send', { ...question, content: 'xyz' })
  // "Two" has a delay of 30 seconds, which `after` gives as 30_000.
  expect(await heard()).toEqual(['xyz', 'One', 30_000])
  await desk.pass(1)
  expect(await heard()).toEqual(['xyz', 'One', 'Two', undefined])
  await call('hostRobotFlow', 'post test/send', { ...question, content: 'thanks' })
  // `after` takes the last place, so the newest message is the one before it.
  expect((await heard()).at(-2)).toMatch(/bạn/)
})

it('offers questions first that it answers without using their knowledge base, until they are deleted', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { call } = desk.as('mia')
  const lite = { rbid: 1, page: 1, size: 2, question: 'return' }
  const { list } = await call('hostRobotFlow', 'post faq/lite', lite)
  // The setting keeps ids as text, while the call gives numbers; `greet` turns them back into
  // numbers for the list it shows.
  const hotlist = list.map(({ id, rbid, question }) => ({ id: String(id), rbid: String(rbid), question }))
  const save = (paramname: 'dialog_start' | 'dialog_prepare', value: object) =>
    call('hostRobotFlow', 'post param/set', { robotid, paramname, paramvalue: JSON.stringify(value) })
  // `baserefs` and `flowrefs` must follow whatever `dialog_prepare` was saved with last.
  const refs = async () => (await call('hostRobotFlow', 'get base/list')).list.at(-1)
  await save('dialog_prepare', { kbset: {}, kbs: [{ id: '1', btype: '0' }], fid: 7 })
  expect(await refs()).toMatchObject({ baserefs: '1', flowrefs: '7' })
  // A `fid` of 0 means no flow and shows as an empty reference. From here on no knowledge base is
  // in use, so the answers below can come through the hot questions alone.
  await save('dialog_prepare', { kbset: {}, kbs: [], fid: 0 })
  expect(await refs()).toMatchObject({ baserefs: '', flowrefs: '' })
  // With `hottype` 0 `greet` looks each entry up and leaves out those that no longer exist. Two
  // entries are below its limit of five, so chance plays no part in the list.
  await save('dialog_start', { prologue: '', showhot: 1, hottype: 0, hottip: 'Often asked', hotlist })

  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return a gift?')
  await expect.poll(() => said('ann').at(-1)).toBe('With the card.')
  // The greeting's list stands before the answer, and holds both questions.
  expect(said('ann')[0]).toHaveLength(2)

  store.statement('DELETE FROM faqs WHERE question LIKE ?').run('%gift%')
  store.statement('UPDATE knowledge_bases SET revision = revision + 1').run()
  addVisitor(desk, 'bob')
  write(desk, 'bob', 'hello')
  // The setting still names two entries, but the deleted one is no longer offered.
  await expect.poll(() => said('bob')[0]).toEqual(['How do I return an item?'])
  // The place counts in the list that Bob was shown, where the remaining question is now first.
  write(desk, 'bob', 'the first one')
  await expect.poll(() => said('bob').at(-1)).toBe('Within two weeks.')
})

it('brings a person to who asks for one, in words or by the button', async () => {
  const { desk, store, chat, robotid } = await startShop()
  saveSetting(
    store,
    'skills_config',
    { transfer: { enabled: 1, leftcontact: 0 }, cluepush: {}, autoask: {} },
    robotid,
  )
  for (const visitorid of ['ann', 'bob']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'my number is 13800138000')
    // Both have to be with the AI employee first, or the later change to 0 would prove nothing.
    await expect.poll(() => chat.live.get(visitorid)?.currentoperatortype).toBe(1)
  }
  write(desk, 'ann', 'Can I talk to a person?')
  await expect.poll(() => chat.live.get('ann')?.currentoperatortype).toBe(0)

  expect(chatState(desk.office, 'bob')).toMatchObject({ person: true })
  // With the button switched off, a request that still arrives must change nothing. The same
  // request works as soon as the button is back.
  saveSetting(store, 'reception_transfer', { showbtn: 0, keywords: [] }, robotid)
  askForPerson(desk.office, 'bob')
  expect(chat.live.get('bob')?.currentoperatortype).toBe(1)
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords: [] }, robotid)
  askForPerson(desk.office, 'bob')
  expect(chat.live.get('bob')?.currentoperatortype).toBe(0)
  // Once an agent serves the visitor there is nobody left to ask for, so the button goes.
  expect(chatState(desk.office, 'bob').person).toBeUndefined()
})

it('shows and hides the button for a person in chats that are open', async () => {
  const { desk, robotid } = await startShop()
  const { chat } = await openChat(await listen(desk))
  const offer = (showbtn: 0 | 1) =>
    desk.as('mia').call('hostRobotFlow', 'post param/set', {
      robotid,
      paramname: 'reception_transfer',
      paramvalue: JSON.stringify({ showbtn, keywords: [] }),
    })
  chat.send(written('hello'))
  // The button belongs to a conversation that somebody serves, so the test waits for that before
  // it switches anything.
  await chat.next('state', ({ state }) => !!state.agent)
  await offer(1)
  // Each change is awaited before the next one is made. The visitor does nothing meanwhile: the
  // open chat is told by itself.
  await chat.next('state', ({ state }) => state.person === true)
  await offer(0)
  // The agent must still be there, so that the button is gone because of the setting and not
  // because the conversation ended.
  await chat.next('state', ({ state }) => !!state.agent && !state.person)
})

it('answers a text that comes in several messages once, by its end', async () => {
  const { desk } = await startShop()
  const { chat } = await openChat(await listen(desk))
  const parts = ['at the first step', 'at the second step', 'How do I return an item?']
  for (const [place, text] of parts.entries()) {
    // Of three parts, places 0 and 1 say that more follows; the last one leaves the mark out,
    // which completes the text.
    const goesOn = place < parts.length - 1 || undefined
    chat.send({ kind: 'send', clientmsgid: `v-part-${place}`, body: { form: 'txt', text, goesOn } })
  }
  // The visitor's own messages come back over the same link and have to be passed over.
  const isAnswer = ({ message }: { message: ShownMessage }) => message.side === 'company'
  const { message } = await chat.next('message', isAnswer)
  // The first message from the company is already the answer to the last part. Had an earlier part
  // been answered by itself, a line about not understanding would stand here.
  expect(message).toMatchObject({ content: { content: 'Within two weeks.' } })
})

it('suggests questions to visitors of websites who type, as it is told to', async () => {
  const { desk, store, robotid } = await startShop()
  addVisitor(desk, 'ann')
  // Nobody serves the visitor before the first message, so nothing is suggested yet.
  expect(suggested(desk.office, 'ann', 'return')).toEqual([])
  write(desk, 'ann', 'hello')
  await expect.poll(() => chatState(desk.office, 'ann').suggests).toBe(true)
  expect(suggested(desk.office, 'ann', 'return')).toEqual([
    'How do I return an item?',
    'How do I return a gift?',
  ])
  const process = readSetting(store, 'dialog_process', robotid)
  saveSetting(store, 'dialog_process', { ...process, recmax: 1 }, robotid)
  expect(suggested(desk.office, 'ann', 'return')).toHaveLength(1)
  // Built from the setting as it was at first, so the limit of one is gone and the empty list
  // comes from `recenabled` alone.
  saveSetting(store, 'dialog_process', { ...process, recenabled: 0 }, robotid)
  expect(suggested(desk.office, 'ann', 'return')).toEqual([])
  expect(chatState(desk.office, 'ann').suggests).toBeUndefined()
})

it('leaves its conversations to agents when it is switched off', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  // With one conversation per agent, Ann and Ben fill the places, and nobody is free for Cho and
  // Dan.
  store.statement('UPDATE agents SET maxreception = 1').run()
  for (const visitorid of ['ann', 'ben', 'cho', 'dan']) {
    addVisitor(desk, visitorid)
    // Ann and Cho ask something known, Ben and Dan something unknown. That gives one answered and
    // one open conversation both among those that find an agent and among those that don't.
    write(desk, visitorid, visitorid === 'ann' || visitorid === 'cho' ? 'returning an item' : 'xyzzy')
  }
  await desk.office.jobs.settle()
  // Here `state` 1 switches the AI employee off.
  await desk.as('mia').call('hostRobotFlow', 'post base/enabled', { id: robotid, state: 1 })
  await desk.office.jobs.settle()
  // Who has their answer waits for no other.
  const served = { status: visitorStatus.chat, currentoperatortype: 0, waitsince: 0, askedsince: 0 }
  expect(chat.live.get('ann')).toMatchObject(served)
  // Counts the visitor's messages that still need an answer; what the AI employee has answered
  // doesn't count.
  const open = (visitorid: string) => unansweredIn(desk.office, chat.live.get(visitorid)!.sessionid).length
  expect([open('ann'), open('ben')]).toEqual([0, 1])
  expect(chat.live.get('ben')!.waitsince).toBeGreaterThan(0)
  // While nobody is free only who has no answer waits.
  expect(['cho', 'dan'].map((visitorid) => chat.live.get(visitorid)!.status)).toEqual([
    visitorStatus.visit,
    visitorStatus.wait,
  ])
  expect(open('dan')).toBe(1)
  write(desk, 'ann', 'returning an item')
  await desk.office.jobs.settle()
  // Still the one reply from before: the AI employee must not answer once it is switched off.
  expect(said('ann')).toHaveLength(1)
})

// `action` decides where `answer` sends a visitor beyond the cap: 0 ends the conversation, 1
// passes it to agents.
it.each([0, 1] as const)(
  'blocks who goes beyond the cap of messages again and again: then %i',
  async (action) => {
    const { desk, store, chat, robotid } = await startShop()
    const reply = 'That’s enough.'
    saveSetting(
      store,
      'rate_limit',
      { enable: 1, maxnum: 10, reply, action, autoblack: 1, autoblacklimit: 2 },
      robotid,
    )
    addVisitor(desk, 'ann')
    const isBlocked = () =>
      store.statement('SELECT 1 FROM blocked_visitors WHERE visitorid = ?').get('ann') !== undefined
    // Who is taken off the blacklist begins anew.
    for (const blocked of [false, true, false]) {
      if (isBlocked()) await desk.as('mia').call('hostChat', 'removeBlacklist', { visitorid: 'ann' })
      // Eleven messages, one more than `maxnum`: the count reaches 11, and 11 > 10 is the first to
      // be stopped.
      for (let count = 0; count <= 10; count++) write(desk, 'ann', 'How long does delivery take?')
      const isServed = () => chat.live.get('ann')?.currentoperatortype === 1
      await expect.poll(isServed).toBe(false)
      expect(isBlocked()).toBe(blocked)
      // An agent gets nobody who may not write.
      const { status } = chat.live.get('ann')!
      expect(status === visitorStatus.chat).toBe(action === 1 && !blocked)
      // An agent's conversation is ended here, so that the next round can begin with the AI
      // employee again.
      if (status === visitorStatus.chat) end(desk.office, chat.live.get('ann')!, SERVICE)
    }
  },
)

it('keeps nothing in the customer’s record that agents read as stars', async () => {
  const { desk, store, robotid, said } = await startShop()
  const asks = { messagecontent: 'Where do you live?', storagetype: 0, storagefield: 'address' }
  // The question leads back to itself, so each answer brings it once more. Two lines from the AI
  // employee therefore mean that the address has been dealt with, and the record can be read.
  const nodes = [
    { id: 'start', type: 'start', data: {}, target: 'ask' },
    { id: 'ask', type: 'custom-questions', data: asks, target: 'ask' },
  ]
  const flow = { name: 'Address', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  saveSetting(store, 'sensvenable', 1)
  // The words of a rule are kept as a JSON list in one column.
  const rule = { kind: 0, ruletype: 0, word: '["hell"]', accessway: '[]', updatetime: 0 }
  store.run(store.query.insertInto('sensitive_rules').values(rule))
  const addresses: unknown[] = []
  // Bea's address holds no such word. It shows that the field is stored at all, so that Ann's
  // missing one is due to the rule.
  for (const [visitorid, address] of Object.entries({ ann: 'In hell', bea: 'In Paris' })) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'Hello')
    await expect.poll(() => said(visitorid)).toHaveLength(1)
    write(desk, visitorid, address)
    await expect.poll(() => said(visitorid)).toHaveLength(2)
    addresses.push(customerRecord(desk.office, visitorid).address)
  }
  expect(addresses).toEqual([undefined, 'In Paris'])
})

it('keeps the name that an agent gave a customer who tells another, but not one that they told before', async () => {
  const { desk, store, robotid, said } = await startShop()
  // The question repeats itself, so a visitor can give two names in one conversation.
  const nodes = [
    { id: 'start', type: 'start', data: {}, target: 'ask' },
    { id: 'ask', type: 'askname', data: { messagecontent: 'What is your name?' }, target: 'ask' },
  ]
  const flow = { name: 'Name', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  const names: unknown[] = []
  // An empty name stands for a customer whom no agent has named.
  for (const [visitorid, given] of Object.entries({ ann: 'Mrs Lee, 3rd floor', bea: '' })) {
    addVisitor(desk, visitorid)
    // The change is made in the name of an agent, which is what sets this name apart from one that
    // the visitor told.
    if (given) changeCustomer(desk.office, agent(desk.as('mia').id), { visitorid, fields: { name: given } })
    for (const [at, words] of ['Hello', 'My name is Lena', 'My name is Rosa'].entries()) {
      write(desk, visitorid, words)
      // Each message is answered before the next is sent, so that Lena is taken in before Rosa
      // comes.
      await expect.poll(() => said(visitorid)).toHaveLength(at + 1)
    }
    names.push(customerRecord(desk.office, visitorid).name)
  }
  expect(names).toEqual(['Mrs Lee, 3rd floor', 'Rosa'])
})

it('gives a message that it stops no answer, but hears a wish for a person in it', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  // Mode 0 stops the message altogether; the test below shows modes 1 and 2, which let it be
  // answered.
  saveSetting(store, 'reception_senrule', { enabled: 1, mode: 0, msgs: ['Please be kind.'] }, robotid)
  saveSetting(store, 'skills_config', { transfer: { enabled: 1 }, cluepush: {}, autoask: {} }, robotid)
  store.statement('INSERT INTO robot_word_rules (words, scope, state) VALUES (\'["damn"]\', 0, 1)').run()
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return the damn item?')
  // Without the word this question has an answer. Just the phrase comes back, because `answer`
  // stops as soon as `checkWords` leaves no text.
  await expect.poll(() => said('ann')).toEqual(['Please be kind.'])
  // The wish is found because `handoverIn` gets the text as it was written, not the checked one,
  // which is empty.
  write(desk, 'ann', 'Damn, let me talk to a person')
  await expect.poll(() => chat.live.get('ann')!.currentoperatortype).toBe(0)
})

// Each row gives the end of the test's name, the mode and the text that agents read. The four
// letters of the word become four stars.
it.each([
  ['stars', 1, 'How do I return the **** item?'],
  ['as it is, where the message is let through', 2, 'How do I return the damn item?'],
])('lets agents read a sensitive word as %s', async (_, mode, read) => {
  const { desk, store, robotid, said } = await startShop()
  saveSetting(store, 'reception_senrule', { enabled: 1, mode: mode as 1 | 2, msgs: [] }, robotid)
  store.statement('INSERT INTO robot_word_rules (words, scope, state) VALUES (\'["damn"]\', 0, 1)').run()
  addVisitor(desk, 'ann')
  const { content } = write(desk, 'ann', 'How do I return the damn item?')
  // Mode 1 also marks the message as a hit, in `extra`, which is JSON text inside the JSON. Mode 2
  // leaves no mark.
  expect(JSON.parse(content)).toEqual({ content: read, ...(mode === 1 && { extra: '{"botsenshit":1}' }) })
  // In either mode the visitor gets one reply, so the word doesn't keep the message from being
  // answered.
  await expect.poll(() => said('ann')).toHaveLength(1)
})
