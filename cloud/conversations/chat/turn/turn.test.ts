/*
 * Plays out whole conversations of one visitor, ann, against a shop with two agents, a third who
 * stays offline at first, and an AI employee, and checks whose turn it is to speak afterwards.
 * startTalk brings the shop to the same starting point each time and returns helpers with which a
 * test speaks as either side. Time is a clock that moves only through desk.pass, counted in
 * minutes, so the order of passes and words decides the outcome. The tables name a situation, a
 * function that brings it about and the expected result. Results are read from the live session
 * and from the tables of the store.
 */
import { expect, it } from 'vitest'
import { triggerType } from '@/contract/flows/automations'
import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import { setStatus } from '@/cloud/company/agents/status'
import { ownerOf } from '../visitors/acquainted'
import { keepAsCustomer, setOwner } from '@/cloud/crm/customers/records'
import { saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { startShop } from '@/cloud/testing/startShop'
import type { TestAgent } from '@/cloud/testing/startDesk'
import { addVisitor, outgoing, write } from '@/cloud/testing/visitors'
import { agent, robot, SERVICE } from '../acts/by'
import { handOver, transfer } from '../acts/transfer'

const { offline, online } = operatorStatus

/** Ann has bought something, has left a message about it, and comes with another question. */
async function startTalk({ robots = false, channel = accessway.douyin as number } = {}) {
  // eva alone gets a rights list. She is set offline below and left out of `all`, so no hand-over
  // picks her until a test puts her online.
  const shop = await startShop({ agents: { mia: {}, leo: {}, eva: { rights: ['k1'] } } })
  const { desk, store, chat, robotid } = shop
  const [mia, leo, eva] = desk.agents as [TestAgent, TestAgent, TestAgent]
  const all = (status: number) => {
    for (const { id } of [mia, leo]) setStatus(desk.office, id, status, 0)
  }
  // The column runs opposite to the flag: state 0 is a working AI employee, 1 one that is switched
  // off.
  const useRobot = (isOn: boolean) =>
    store.statement('UPDATE robots SET state = ? WHERE id = ?').run(isOn ? 0 : 1, robotid)
  // Looks the record up at every call, so an assertion sees the session of that moment. It needs
  // ann to be there: call it only after addVisitor.
  const session = () => chat.live.get('ann')!
  // Knows only mia and leo. While the AI employee or eva serves, find returns undefined in spite
  // of the `!`, so tests with those compare currentoperatorid or currentoperatortype instead.
  const serving = () => [mia, leo].find(({ id }) => id === session().currentoperatorid)!
  // The clock moves 0.1 minutes, six seconds, before and after the word. Hence it has a later time
  // than what was said before it, and an answer that follows is later still.
  const writes = async (text: string) => {
    await desk.pass(0.1)
    write(desk, 'ann', text)
    await desk.pass(0.1)
  }

  setStatus(desk.office, eva.id, offline, 0)
  saveSetting(store, 'cmundo', { enable: 1, timespan: 5 })
  saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 1, thirdtime: 10 })
  useRobot(false)
  addVisitor(desk, 'ann', { accessway: channel, appid: 'shop' })
  // With both agents offline and the AI employee off, the first word becomes a left message. Its
  // session id is caught right after, because answersLeft has to name that session even when a
  // later conversation is running.
  all(offline)
  await writes('My chair is broken')
  const { sessionid } = session()
  const template = { name: 't', fields: '[]', seq: 0 }
  const tmplateid = store.run(store.query.insertInto('work_order_templates').values(template)).id
  const order = { tmplateid, description: 'chair', extra: '[]', attachment: '', ccids: '', followids: '' }
  await mia.call('hostWorkOrder', 'addWorkOrder', { ...order, visitorid: 'ann' } as never)
  // The order was added a moment ago in a fresh shop, so the highest id is its own.
  const workorderid = store.statement('SELECT max(id) FROM work_orders').pluck().get() as number
  all(online)
  // With robots, ann stays silent here and the test decides who hears her first word. Without,
  // this question opens a conversation with mia or leo and stands unanswered when the test begins.
  if (robots) useRobot(true)
  else await writes('What does a table cost?')

  return {
    ...shop,
    eva,
    all,
    session,
    serving,
    writes,
    // When neither of the two serves, this gives mia.
    colleague: () => (serving() === mia ? leo : mia),
    // Speaks as whoever serves at the moment of the call, so after a transfer it is the new agent.
    // The id is needed only where undoMsg recalls the message later.
    says: (text: string, id?: string) =>
      serving().call('hostChat', 'sendText', outgoing('ann', text, id) as never),
    answersLeft: (by: TestAgent, text: string) =>
      by.call('hostLeave', 'leaveFastreplySend', {
        sessionid,
        visitorid: 'ann',
        accessway: channel,
        islocal: 0,
        contenttype: 0,
        content: JSON.stringify({ content: text, extra: '{"replytype":0}' }),
      } as never),
    answersOrder: (by: TestAgent, text: string) =>
      by.call('hostWorkOrder', 'addWorkOrderMessage', {
        workorderid,
        msgtype: 1,
        content: JSON.stringify({ contenttype: 0, content: text }),
        accessway: 0,
        reminder: 0,
        visitorid: '',
      } as never),
  }
}
type Talk = Awaited<ReturnType<typeof startTalk>>

/**
 * Builds a case in which the agent answers the open question first and ann has the last word.
 */
const after = (answer: string, word: string) => async (talk: Talk) => {
  await talk.says(answer)
  await talk.writes(word)
}

// `spoken` lists the silence rules that fire: "agent" means that the agent owes a word, "visitor"
// that ann does, and an empty list that nobody does. `left` is how many new entries the end of the
// conversation adds to the left messages: 1 for the open question, 0 once it is settled, and 2
// where her thanks to a mere "one moment" is kept along with it.
it.each<[string, (talk: Talk) => Promise<unknown>, spoken: string[], left: number]>([
  ['an answer', (talk) => talk.says('100.'), ['visitor'], 0],
  ['an answer to what she left before', (talk) => talk.answersLeft(talk.colleague(), 'Oh!'), ['agent'], 1],
  ['an answer from an older work order', (talk) => talk.answersOrder(talk.colleague(), 'Oh!'), ['agent'], 1],
  [
    'an answer to what she wrote to a work order',
    async (talk) => {
      // The question in the conversation is settled first. What remains open is only her word to
      // the work order, and the second answer from there settles that too, so it is her turn.
      await talk.says('100.')
      await talk.answersOrder(talk.colleague(), 'Which leg?')
      await talk.writes('The left one')
      await talk.answersOrder(talk.colleague(), 'It comes on Monday.')
    },
    ['visitor'],
    0,
  ],
  [
    'what a colleague forwards',
    (talk) => {
      const content = JSON.stringify({ contenttype: 0, content: 'Sale!' })
      return talk.colleague().call('hostChat', 'forwardMsg', { content, vids: ['ann'], note: '' } as never)
    },
    ['agent'],
    1,
  ],
  [
    'an answer that was taken back',
    async (talk) => {
      await talk.says('10.', 'wrong')
      await talk.serving().call('hostChat', 'undoMsg', 'ann', 'wrong')
    },
    ['agent'],
    1,
  ],
  [
    'the word of an agent who has just handed her over',
    async ({ desk, colleague, serving }) => {
      // Both are caught before the transfer, since serving and colleague would swap their results
      // after it.
      const [from, to] = [serving(), colleague()]
      const handover = { visitorid: 'ann', opid: String(to.id), remark: '' }
      await from.call('hostChat', 'transferChat', handover as never)
      await from.call('hostChat', 'sendText', outgoing('ann', 'My colleague knows that') as never)
      await desk.pass(0)
    },
    ['agent'],
    1,
  ],
  ['"Thanks, bye!"', after('100.', 'Thanks, bye!'), [], 0],
  ['"Solved"', after('100.', '已解决'), [], 0],
  ['"Not solved"', after('100.', '没解决'), ['agent'], 1],
  ['thanks for an answer', after('100.', '好的，谢谢'), [], 0],
  ['"One moment"', (talk) => talk.says('One moment, I will look'), ['agent'], 1],
  ['thanks to an agent who looks something up', after('稍等，我查一下', '好的，谢谢'), ['agent'], 2],
  [
    'an answer of an agent who goes home',
    async (talk) => {
      // An answer remains one when its author goes offline: ann still has the next word, and
      // nothing is left for anybody.
      await talk.says('100.')
      setStatus(talk.desk.office, talk.serving().id, offline, 0)
      await talk.desk.pass(0.6)
    },
    ['visitor'],
    0,
  ],
])('knows who has the next word after %s', async (_what, happens, spoken, left) => {
  const talk = await startTalk()
  const { desk, store } = talk
  const silences = [
    { type: triggerType.agentSilent, timeout: 60, target: 'agent' },
    { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'visitor' },
  ] as const
  // Each rule says its own name, so the texts found in the conversation tell which of them fired
  // and in what order.
  await automate(desk, silences, [
    ['agent', 'message', null, saying('agent')],
    ['visitor', 'message', null, saying('visitor')],
  ])
  const count = 'SELECT count(*) FROM leave_entries WHERE msgtype = 1'
  // Counted before the case happens, because the message from the night is already among the
  // entries.
  const before = store.statement(count).pluck().get() as number
  await happens(talk)
  // 1.1 minutes are 66 seconds, just beyond the timeout of 60 that both rules have.
  await desk.pass(1.1)
  const said = `SELECT json_extract(content, '$.content') FROM messages WHERE sessionid = ? AND msgtype = 17`
  // The first text of this type is the receipt for the message from the night. It is split off, so
  // that only what the rules said is compared with `spoken`.
  const [kept, ...heard] = store.statement(said).pluck().all(talk.session().sessionid)
  expect(kept).toMatch('We have your message')
  expect(heard).toEqual(spoken)
  // Each step outlasts the limit of 10 set for chatautoend. The conversation has to be over before
  // the entries are counted again, as an open question is left only at its end.
  await desk.pass(11)
  await desk.pass(11)
  expect(talk.session().endtime).toBeGreaterThan(0)
  expect(store.statement(count).pluck().get()).toBe(before + left)
})

const { chat, leave, wait } = visitorStatus

// `type` is who serves after ann's last word: 0 an agent, 1 the AI employee. An agent gets her
// only if they are still waiting for her answer.
it.each<[string, (talk: Talk) => Promise<unknown>, type: 0 | 1]>([
  ['an agent who answers what was left', (talk) => talk.answersLeft(talk.desk.agents[0]!, 'Which leg?'), 0],
  [
    'an agent who writes from a work order',
    (talk) => talk.answersOrder(talk.desk.agents[0]!, 'Which leg?'),
    0,
  ],
  [
    'an agent who writes from a work order while an AI employee has the conversation',
    async (talk) => {
      // "Hello" gives the conversation to the AI employee first, so the agent's word arrives
      // beside a running conversation. isAskedBeside looks for just that.
      await talk.writes('Hello')
      await talk.answersOrder(talk.desk.agents[0]!, 'Which leg?')
    },
    0,
  ],
  [
    'an agent who answers what was left while an AI employee has the conversation',
    async (talk) => {
      await talk.writes('Hello')
      await talk.answersLeft(talk.desk.agents[0]!, 'Which leg?')
    },
    0,
  ],
  [
    'an agent who helps out an AI employee without an answer',
    async (talk) => {
      talk.store.statement('UPDATE leave_messages SET status = 2').run()
      await talk.writes('Hello')
      // This word goes into the conversation itself, so isAskedBeside finds no work order or left
      // message behind it. helperIn is what matches it: an agent at their desk whose last word is
      // less than an hour old.
      await talk.desk.agents[0]!.call('hostChat', 'sendText', outgoing('ann', 'Five days.') as never)
    },
    0,
  ],
  [
    'an agent who has given them to an AI employee',
    async (talk) => {
      const [mia] = talk.desk.agents as [TestAgent]
      await talk.writes('Hello')
      await talk.answersOrder(mia, 'Sunny knows that')
      // The hand-over comes after the agent's word and settles it, so the AI employee keeps her.
      transfer(talk.desk.office, talk.session(), agent(mia.id), robot(talk.robotid))
    },
    1,
  ],
  [
    'an agent whose conversation ended by itself',
    async (talk) => {
      // The agent speaks at minute 0 and a rule ends the conversation at about minute 10.
      // awaitingAgent then waits an hour from the end, to about minute 70, and ann answers at
      // minute 11.
      await talk.desk.agents[0]!.call('hostChat', 'sendText', outgoing('ann', 'Which leg?') as never)
      await talk.desk.pass(11)
    },
    0,
  ],
  [
    'an agent who has ended the conversation',
    async (talk) => {
      await talk.desk.agents[0]!.call('hostChat', 'sendText', outgoing('ann', 'Bye') as never)
      // Unlike the end by a rule above, an end by the agent's own hand leaves nobody waiting for
      // her answer.
      await talk.desk.agents[0]!.call('hostChat', 'closeChat', 'ann')
    },
    1,
  ],
  [
    'an agent of two days ago',
    async (talk) => {
      await talk.answersOrder(talk.desk.agents[0]!, 'Which leg?')
      // 48 hours are past the 24 for which awaitingAgent waits after a word from a work order.
      await talk.desk.pass(48 * 60)
    },
    1,
  ],
  [
    'an agent, at night',
    async (talk) => {
      await talk.answersOrder(talk.desk.agents[0]!, 'Which leg?')
      // The word is fresh, but whoever wrote it is not there to read the answer, so the AI
      // employee takes her.
      talk.all(offline)
    },
    1,
  ],
  [
    'nobody yet, days after they have left a message for a person',
    async (talk) => {
      talk.all(offline)
      await talk.writes('Hello')
      handOver(talk.desk.office, talk.session(), robot(talk.robotid))
      // She has asked for a person and nobody has answered. That claim does not run out after a
      // day as an agent's word does.
      for (let day = 0; day < 3; day++) await talk.desk.pass(24 * 60)
      talk.all(online)
    },
    0,
  ],
  [
    'nobody, once an agent has sent away who waited for one',
    async (talk) => {
      const { desk, session, store } = talk
      store.statement('UPDATE leave_messages SET status = 2').run()
      await talk.writes('Hello')
      // Busy agents keep her waiting in the queue; offline ones would have her leave a message.
      // closeChat then ends the wait itself.
      talk.all(operatorStatus.busy)
      handOver(desk.office, session(), robot(talk.robotid))
      await desk.agents[0]!.call('hostChat', 'closeChat', 'ann')
      talk.all(online)
    },
    1,
  ],
])('lets people go on where a customer answers %s', async (_whom, asks, type) => {
  const talk = await startTalk({ robots: true, channel: accessway.mp })
  await asks(talk)
  await talk.writes('The left one')
  expect(talk.session()).toMatchObject({ status: chat, currentoperatortype: type })
})

it('gives a customer away with the conversation, but by no AI employee, and to nobody who may not open customers', async () => {
  const talk = await startTalk()
  const { desk, session, serving, eva, robotid } = talk
  const owner = () => ownerOf(desk.office.store, 'ann')
  const first = serving()
  const second = talk.colleague()
  keepAsCustomer(desk.office, 'ann', agent(first.id))
  // From owner 0, the first hand-over may set an owner even though the AI employee makes it, since
  // it takes her from nobody.
  setOwner(desk.office, 'ann', SERVICE, 0)
  handOver(desk.office, session(), robot(robotid))
  expect([serving(), owner()]).toEqual([second, second.id])
  const transfer = (by: TestAgent, to: TestAgent) =>
    by.call('hostChat', 'transferChat', { visitorid: 'ann', opid: String(to.id), remark: '' } as never)
  await transfer(second, first)
  // Now first owns her, by second's own transfer. The AI employee moves the conversation to
  // second, but the customer stays with first.
  handOver(desk.office, session(), robot(robotid))
  expect([serving(), owner()]).toEqual([second, first.id])
  // Two hand-overs by the service go to first and back to second, so the conversation ends where
  // it began, while the owner has changed.
  handOver(desk.office, session(), SERVICE)
  handOver(desk.office, session(), SERVICE)
  expect([serving(), owner()]).toEqual([second, second.id])
  setStatus(desk.office, eva.id, online, 0)
  // eva gets the conversation but not the customer, because her rights do not let her open
  // customers.
  await transfer(second, eva)
  expect([session().currentoperatorid, owner()]).toEqual([eva.id, second.id])
})

it('opens a question again whose answer is recalled, for whoever has the conversation by then', async () => {
  const { desk, store, session, serving, says, eva } = await startTalk()
  const mia = serving()
  // Kept from before the answer: the recall has to bring back this very time, not start the wait
  // anew.
  const { askedsince } = session()
  await says('10.', 'wrong')
  const times = () => store.statement('SELECT count(*) FROM response_times').pluck().get()
  expect([times(), session().firstreplytime > 0]).toEqual([1, true])
  setStatus(desk.office, eva.id, online, 0)
  await mia.call('hostChat', 'transferChat', { visitorid: 'ann', opid: String(eva.id), remark: '' } as never)
  await mia.call('hostChat', 'undoMsg', 'ann', 'wrong')
  expect([times(), session()]).toMatchObject([0, { askedsince, firstreplytime: 0 }])
  // eva joined after the question was asked, and has to see it now that it is hers to answer.
  const { Messages } = await eva.call('hostChat', 'loadConversation', 'ann')
  expect(Messages.map(({ content }) => content)).toContain('{"content":"What does a table cost?"}')
})

it('has the next answer count where another one was recalled', async () => {
  const { desk, store, session, serving, colleague, writes, says } = await startTalk()
  await desk.pass(1)
  await says('10.', 'wrong')
  await desk.pass(1)
  await says('100.')
  // Taken before the clock moves on, so it is the exact time of the second answer. After the
  // recall the first reply is measured up to here, a minute later than the recalled one.
  const right = desk.clock.now().getTime()
  await desk.pass(1)
  await serving().call('hostChat', 'undoMsg', 'ann', 'wrong')
  const counted = store.statement('SELECT responses, firstspan FROM counted_chats WHERE responses > 0').all()
  const { requesttime, firstreplytime } = session()
  expect([firstreplytime, counted]).toEqual([right, [{ responses: 1, firstspan: right - requesttime }]])

  // What a colleague has answered since is their own.
  const [first, second] = [serving(), colleague()]
  await writes('And a chair?')
  await says('5.', 'wrong too')
  await first.call('hostChat', 'transferChat', {
    visitorid: 'ann',
    opid: String(second.id),
    remark: '',
  } as never)
  await desk.pass(3)
  await writes('And a bed?')
  // serving is second by now, so this answer counts for them. first's recall below must leave
  // second's figures as they are.
  await says('500.')
  const figures = store.statement('SELECT * FROM counted_parts WHERE agenttype = 0 AND agentid = ?')
  const before = figures.all(second.id)
  await first.call('hostChat', 'undoMsg', 'ann', 'wrong too')
  expect(figures.all(second.id)).toEqual(before)
})

it('greets nobody after the agent’s own words, nor who only says thanks', async () => {
  const { desk, store, answersOrder, writes, session } = await startTalk({ robots: true })
  const [mia] = desk.agents as [TestAgent]
  // Nobody but mia can take a conversation, which keeps the agent the same in every round.
  store.statement('UPDATE agents SET maxreception = 0 WHERE id <> ?').run(mia.id)
  saveSetting(store, 'oautoreply', { enable: 1, content: 'Hello!', customs: [] }, mia.id)
  await answersOrder(mia, 'Which leg?')
  await writes('The left one')
  const greeted = "SELECT count(*) FROM messages WHERE msgtype = 17 AND content LIKE '%Hello!%'"
  const welcomes = () => [session().currentoperatorid, store.statement(greeted).pluck().get()]
  expect(welcomes()).toEqual([mia.id, 0])
  store.statement('UPDATE robots SET state = 1').run()
  // The count runs on over the rounds. One minute after the end they only go on, as hasJustServed
  // looks back an hour. After 90 minutes thanks still bring no greeting, but a new question does.
  for (const [minutes, text, count] of [
    [1, 'And my table?', 0],
    [90, 'Thanks, bye!', 0],
    [90, 'And my lamp?', 1],
  ] as const) {
    await mia.call('hostChat', 'closeChat', 'ann')
    await desk.pass(minutes)
    await writes(text)
    expect(welcomes()).toEqual([mia.id, count])
  }
})

it('keeps the whole answer for the work order, whatever an AI employee says to it at night', async () => {
  const { desk, store, all, answersOrder, writes, said } = await startTalk({ robots: true })
  await answersOrder(desk.agents[0]!, 'Which leg?')
  all(offline)
  for (const text of ['The left one. How long does delivery take?', 'It is the right one!'])
    await writes(text)
  expect(said('ann')).toContain('Three days.')
  const heard = 'SELECT count(*) FROM work_order_messages WHERE msgtype = 0'
  // Both texts belong to the work order, though the AI employee has answered between or after
  // them.
  expect(store.statement(heard).pluck().get()).toBe(2)
})

it('keeps nothing more for the work order once an AI employee that waits for a person has answered days later', async () => {
  const { desk, store, session, robotid, all, answersOrder, writes } = await startTalk({
    robots: true,
    channel: accessway.line,
  })
  await answersOrder(desk.agents[0]!, 'Which leg?')
  all(offline)
  await writes('The left one')
  handOver(desk.office, session(), robot(robotid))
  // 25 hours, so that the agent's word from the work order is more than a day old.
  await desk.pass(25 * 60)
  for (const text of ['How do I return an item?', 'How long does delivery take?']) await writes(text)
  const told = "SELECT count(*) FROM messages WHERE msgtype = 17 AND content LIKE '%Three days.%'"
  expect(store.statement(told).pluck().get()).toBe(1)
  const heard = 'SELECT count(*) FROM work_order_messages WHERE msgtype = 0'
  // ann has written three texts since the agent asked, and only two of them may reach the work
  // order.
  expect(store.statement(heard).pluck().get()).toBe(2)
})

it('leaves nobody waiting who only says thanks after the end, and notices their next question', async () => {
  const { says, serving, session, writes } = await startTalk()
  await says('100.')
  await serving().call('hostChat', 'closeChat', 'ann')
  // Her words open a conversation again, but with waitsince 0: nobody is reminded to answer
  // thanks.
  for (const word of ['好的', '谢谢！']) await writes(word)
  expect([session().status, session().waitsince]).toEqual([chat, 0])
  await writes('And my chair?')
  expect(session().waitsince).toBeGreaterThan(0)

  const mia = serving()
  await mia.call('hostChat', 'closeChat', 'ann')
  // Here the agent asks whether delivery tomorrow suits her. The same "好的" that was mere
  // politeness above is now an answer, and the agent has to act on it.
  await mia.call('hostChat', 'sendText', outgoing('ann', '明天送货，可以吗？', 'again') as never)
  await writes('好的')
  expect(session().waitsince, 'who agrees to what an agent asked').toBeGreaterThan(0)
})

it.each([
  ['每人 2,980 元，含机票酒店', '好的，谢谢', 0],
  ['有问题随时联系我们', 'Thank you!', 0],
  ['我问一下酒店', '好的，谢谢', 1],
  ['需要接机吗？', '谢谢', 1],
  ['每人 2,980 元', '谢谢，那怎么付款？', 1],
  ['每人 2,980 元', '那怎么付款？\n谢谢', 1],
])('tells who is overdue after "%s" and "%s"', async (answer, word, waitreply) => {
  const { desk, store, says, session, writes } = await startTalk()
  saveSetting(store, 'chattimeoutrmd', { enable: 1, time: 180 })
  await says(answer)
  for (const line of word.split('\n')) await writes(line)
  // Four minutes are 240 seconds, more than the 180 allowed.
  await desk.pass(4)
  expect(session().waitreply).toBe(waitreply)
})

const left = ({ store }: Talk) =>
  store.statement('SELECT content ->> ? FROM leave_entries WHERE msgtype = 1').pluck().all('content')

it('leaves what is asked at the moment in which an agent ends the conversation, and nothing that they have read', async () => {
  const talk = await startTalk()
  const { desk, serving, session, writes } = talk
  const before = left(talk).length
  await serving().call('hostChat', 'closeChat', 'ann')
  expect(left(talk).length).toBe(before)
  for (const [text, count] of [
    ['Thanks!', 0],
    ['Do you repair chairs?', 1],
  ] as const) {
    await writes('And my lamp?')
    await talk.says('It comes today.')
    // write instead of writes: the clock stands still between her word and the end, so the agent
    // cannot have read it. The question is then kept as a left message, while thanks are not.
    write(desk, 'ann', text)
    await serving().call('hostChat', 'closeChat', 'ann')
    expect([session().status, left(talk).slice(before)]).toEqual([leave, count ? [text] : []])
  }
})

// Whoever is still owed an answer goes back into the queue, and a promise to look or to send a
// colleague is not yet one. Whoever has been answered does not wait again.
it.each<[string, (talk: Talk) => Promise<unknown>, number]>([
  ['has no answer', async () => undefined, wait],
  ['reads "One moment"', (talk) => talk.says('One moment, please'), wait],
  ['reads that a colleague will help them', (talk) => talk.says('My colleague will help you'), wait],
  ['has an answer', (talk) => talk.says('100.'), leave],
  ['has said thanks', after('100.', 'Thank you!'), leave],
])(
  'has who %s wait, or nowhere, once their agent is deleted and all others are busy',
  async (_who, comes, status) => {
    const talk = await startTalk()
    const { desk, serving, session, colleague } = talk
    await comes(talk)
    // Caught before the deletion, after which serving could no longer find the agent.
    const [gone, other] = [serving(), colleague()]
    setStatus(desk.office, other.id, operatorStatus.busy, 0)
    await other.call('hostOperators', 'oprsDelOperator', { id: gone.id } as never)
    await desk.pass(1)
    expect(session().status).toBe(status)
    // Weeks later, too, thanks are no reason to wait, and a question is.
    if (status === wait) return
    for (const [text, then] of [
      ['Thank you so much!', leave],
      ['And my lamp?', wait],
    ] as const) {
      await desk.pass(20 * 24 * 60)
      await talk.writes(text)
      // The one entry is the message from the first night: neither the thanks nor the waiting
      // question adds another.
      expect([session().status, left(talk).length]).toEqual([then, 1])
    }
  },
)
