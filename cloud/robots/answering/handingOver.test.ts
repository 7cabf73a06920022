/*
 * Runs a test shop in which the AI employee may hand visitors over, and checks who serves each
 * visitor, what they are told and what is kept as a left message. Each test builds its own shop
 * with `startHandingShop`, sets the status or the room of the agents, and only then writes as a
 * visitor, since the outcome depends on who is there at that moment. `writes` waits until the work
 * behind a message is done, so the expectations can follow at once. Time moves only where a test
 * passes it, and the numbers given to `desk.pass` are minutes.
 */
import { expect, it } from 'vitest'
import { accessway, msgType, operatorStatus, visitorStatus } from '@/contract/enums'
import { endSignIns } from '@/cloud/company/agents/signIn'
import { setStatus } from '@/cloud/company/agents/status'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { unansweredIn } from '@/cloud/conversations/chat/turn/unanswered'
import { visitorLeaves } from '@/cloud/conversations/chat/visitorActions'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { chatState } from '@/cloud/visitor/state'

/** The AI employee hands over to whoever asks for a person. */
async function startHandingShop() {
  const shop = await startShop()
  const { desk, store, chat, robotid } = shop
  // Without `transfer` switched on here, the tests below would have no handing over to look at.
  // The setting belongs to this one AI employee, by `robotid`.
  saveSetting(store, 'skills_config', { transfer: { enabled: 1 }, cluepush: {}, autoask: {} }, robotid)
  const [mia] = desk.agents
  /** Who serves the visitor: 0 an agent, 1 the AI employee; nothing while nobody does. */
  const servedBy = (visitorid: string) => {
    // The visitor has to be among the live chats already, or reading the status throws. The status
    // is looked at first, so that somebody who waits or has left counts as served by nobody,
    // whatever operator type is still noted.
    const { status, currentoperatortype } = chat.live.get(visitorid)!
    return status === visitorStatus.chat ? currentoperatortype : undefined
  }
  return {
    ...shop,
    servedBy,
    all(status: number) {
      for (const { id } of desk.agents) setStatus(desk.office, id, status, 0)
    },
    /** Everybody goes, and whoever is the last signs out. */
    goHome() {
      // The clock moves a little before each agent goes, so no two leave at the same moment and
      // the last of the list is also the last to leave. That is the one whose sign-in is ended
      // below.
      for (const { id } of desk.agents) {
        desk.clock.pass(0.001)
        setStatus(desk.office, id, operatorStatus.offline, 0)
      }
      endSignIns(desk.office, desk.agents.at(-1)!.id)
    },
    async writes(visitorid: string, text: string) {
      // Writing only sets off the jobs that answer or hand over. Whoever looks before they have
      // settled may see the state from before the message.
      write(desk, visitorid, text)
      await desk.office.jobs.settle()
    },
    /** What stands in the list of left messages, each with all that was written. */
    async left() {
      // Reads through the same calls that an agent's page makes, as Mia. Only the first page of
      // twenty is fetched, plenty for the few visitors of a test.
      const { sessions } = await mia!.call('hostLeave', 'leaveGetLeaveMsg', {
        page: 1,
        size: 20,
        search: { order: '1' },
      })
      return Promise.all(
        sessions.map(async ({ sessionid, visitorid }) => {
          const { messages } = await mia!.call('hostLeave', 'leaveGetLeaveMessage', { sessionid })
          const texts = messages.map(({ content }) => (JSON.parse(content) as { content: string }).content)
          return { sessionid, visitorid, texts }
        }),
      )
    },
    settle: (sessionid: string) =>
      mia!.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 0, sessionid, status: 2 }),
  }
}

it.each([accessway.web, accessway.mp, accessway.whatsapp])(
  'leaves whom it hands over at night to the agents until one has taken care: channel %i',
  async (channel) => {
    const shop = await startHandingShop()
    const { desk, chat, said, servedBy, writes, left } = shop
    shop.all(operatorStatus.offline)
    addVisitor(desk, 'ann', { accessway: channel, appid: 'shop' })
    await writes('ann', 'How do I return an item?')
    await writes('ann', 'Let me talk to a person')
    // Whoever answers reads what it is about.
    const asked = ['How do I return an item?', 'Let me talk to a person']
    // An array given to `toMatchObject` must also have the same length, so two messages make one
    // entry, not two. The question that the AI employee had answered before is in it as well.
    expect(await left()).toMatchObject([{ visitorid: 'ann', texts: asked }])
    const told = desk.office.store.statement("SELECT content ->> 'content' FROM messages WHERE msgtype = ?")
    // Who is on the website is shown a form instead.
    const kept = channel === accessway.web ? [] : ['We have your message and will get back to you soon.']
    expect(told.pluck().all(msgType.autoreply)).toEqual(kept)
    const { leave, mayRate } = chatState(desk.office, 'ann')
    expect([Boolean(leave), mayRate]).toEqual([channel === accessway.web, false])

    await writes('ann', 'It is about my sofa')
    // Only the answer to the first question counts here. Neither the request for a person nor the
    // sofa has brought another one from the AI employee.
    expect(said('ann')).toHaveLength(1)
    const [one] = await left()
    expect(one!.texts).toEqual([...asked, 'It is about my sofa'])
    // What is known is said by the way, and stays with the agents.
    await writes('ann', 'How long does delivery take?')
    // `pluck` above has changed this very statement, so it still gives bare contents here and not
    // rows.
    expect(told.all(msgType.autoreply).at(-1)).toContain('Three days.')
    expect((await left())[0]!.texts).toHaveLength(4)
    // Both stay zero though messages are open: she is left to the agents but doesn't stand in
    // their queue.
    expect(chat.live.get('ann')).toMatchObject({ waitsince: 0, askedsince: 0 })
    await shop.settle(one!.sessionid)
    await writes('ann', 'How do I return an item?')
    // Settling the entry is what lets the AI employee serve her again. The count goes from one to
    // two although delivery was answered in between, because that answer went out as an automatic
    // reply, which `said` doesn't count.
    expect([servedBy('ann'), said('ann').length]).toEqual([1, 2])

    await writes('ann', 'Let me talk to a person')
    shop.all(operatorStatus.online)
    // She asked for a person while all were away. Once they are back, any message brings her to
    // one, even a mere greeting.
    await writes('ann', 'Hello?')
    expect(servedBy('ann')).toBe(0)
    // Which agent gets her is not fixed by the test, so the one who did is looked up and closes
    // the chat. After that the AI employee takes her next question.
    const agent = desk.agents.find(({ id }) => id === chat.live.get('ann')!.currentoperatorid)!
    await agent.call('hostChat', 'closeChat', 'ann')
    await writes('ann', 'How do I return an item?')
    expect(chat.live.get('ann')).toMatchObject({ currentoperatortype: 1 })
  },
)

it.each([
  ['signed out', operatorStatus.offline],
  ['invisible', operatorStatus.hide],
])(
  'tells customers of platforms that their message was kept, in their language: all are %s',
  async (_, status) => {
    const { desk, writes, all } = await startHandingShop()
    all(status)
    // What holds on platforms where the company has chosen nothing.
    addVisitor(desk, 'li', { accessway: accessway.whatsapp, appid: 'shop', lng: 'en' })
    // The visitor's own language is set to English but the message is Chinese, and the notice has
    // to follow the message.
    await writes('li', '转人工')
    const told = desk.office.store.statement('SELECT content FROM messages WHERE msgtype = ?')
    expect(told.pluck().get(msgType.autoreply)).toContain('已收到您的留言')
  },
)

it('brings a person to whoever needs one, in whatever words, or would get the same answer a third time', async () => {
  const { desk, said, servedBy, writes } = await startHandingShop()
  const told = [
    '能不能找个活人跟我说话',
    '我不要跟机器人说话',
    '请人工回答',
    '给我转个人',
    '我要跟人讲话',
    'is there a human here',
    'i dont want a bot',
    'it arrived smashed',
    'gọi lại cho mình với',
  ]
  for (const text of told) {
    // Each text is also the name of its visitor, so every one starts a fresh chat, and a failure
    // below lists the very words that brought nobody.
    addVisitor(desk, text)
    await writes(text, text)
  }
  expect(told.filter((text) => servedBy(text) !== 0)).toEqual([])

  addVisitor(desk, 'ann')
  // Two wordings of one question get the same answer twice, and the AI employee still serves. The
  // third would repeat it again, so an agent comes instead and the count of answers stays at two.
  for (const text of ['delivery how long', 'how long is delivery']) await writes('ann', text)
  expect([said('ann'), servedBy('ann')]).toEqual([['Three days.', 'Three days.'], 1])
  await writes('ann', 'how long for delivery')
  expect([said('ann').length, servedBy('ann')]).toEqual([2, 0])

  // Who asks for something else each time doesn't.
  addVisitor(desk, 'bob')
  // The answer is the same three times here too, but each question asks for something new, so
  // nobody is handed over. Repeated answers alone must not be enough.
  for (const text of ['delivery how long', 'delivery within a week?', 'is delivery faster at christmas'])
    await writes('bob', text)
  expect([said('bob'), servedBy('bob')]).toEqual([Array(3).fill('Three days.'), 1])
})

it('gives one answer to a message where the company also answers by rules', async () => {
  const { desk, chat, robotid, writes, all } = await startHandingShop()
  const { mp } = accessway
  const mia = desk.as('mia')
  bindAccount(desk.office, mia.id, { kind: mp, appid: 'shop', appname: 'Shop' })
  const hours = {
    weektime: '1,2,3,4,5,6,7',
    replytime: JSON.stringify([{ starttime: '00:00', endtime: '23:59' }]),
  }
  // A keyword rule takes a list of contents, a rule for hours a single one.
  const add = (kind: 2 | 3, cont: string, more: object) =>
    mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
      appid: 'shop',
      kind,
      content: JSON.stringify(kind === 2 ? [{ contenttype: 0, cont }] : { contenttype: 0, cont }),
      ...more,
    } as never)
  await add(2, 'By keyword', { keyword: 'price,person', mode: 1 })
  await add(3, 'We are closed', hours)
  all(operatorStatus.offline)
  addVisitor(desk, 'ann', { accessway: mp, appid: 'shop' })
  /** What the customer gets for what they write. */
  const answersTo = async (text: string) => {
    const sql = `SELECT content FROM messages WHERE visitorid = 'ann' AND msgtype IN (17, 18, 19)`
    const said = () => desk.office.store.statement(sql).pluck().all() as string[]
    // What stood there before is counted first and cut off afterwards, so a second answer to the
    // same message would show up as a longer list.
    const before = said().length
    await writes('ann', text)
    return said()
      .slice(before)
      .map((content) => (JSON.parse(content) as { content: string }).content)
  }
  expect(await answersTo('How do I return an item?')).toEqual(['Within two weeks.'])
  expect(await answersTo('the price')).toEqual(['By keyword'])
  expect(chat.live.get('ann')!.currentoperatorid).toBe(robotid)
  // Now both the handing over and the rule for hours, which covers the whole week, have something
  // to say. Only the rule speaks, and it does so again for a question that the AI employee
  // answered at the start.
  expect(await answersTo('转人工')).toEqual(['We are closed'])
  expect(await answersTo('How do I return an item?')).toEqual(['We are closed'])
})

it('takes a visitor of the website again on their next visit', async () => {
  const { desk, servedBy, writes, all } = await startHandingShop()
  all(operatorStatus.offline)
  addVisitor(desk, 'ann')
  await writes('ann', '人工')
  await writes('ann', 'Hello?')
  expect(servedBy('ann')).toBeUndefined()
  // Leaving makes the difference: the same "Hello?" got nobody before it and gets the AI employee
  // after it, without any agent having settled the entry.
  visitorLeaves(desk.office, 'ann')
  await writes('ann', 'Hello?')
  expect(servedBy('ann')).toBe(1)
})

it('keeps to the agents of a keyword that leads to a message, though others are free', async () => {
  const { desk, store, robotid, chat, servedBy, writes, left } = await startHandingShop()
  const leo = desk.as('leo').id
  const targets = JSON.stringify([{ oid: leo, gid: 1 }])
  const keywords = [{ keyword: 'refund', mode: 0, state: 1, allot: 1, unmatch: 0, targets } as const]
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords }, robotid)
  // Only Leo goes, and he is the sole target of the keyword. Ann must wait for him although the
  // others could take her.
  setStatus(desk.office, leo, operatorStatus.offline, 0)
  addVisitor(desk, 'ann')
  await writes('ann', 'I want a refund')
  await writes('ann', 'for my sofa')
  expect(servedBy('ann')).toBeUndefined()
  expect(chatState(desk.office, 'ann').leave).toBeTruthy()
  expect(await left()).toMatchObject([{ texts: ['I want a refund', 'for my sofa'] }])
  addVisitor(desk, 'bob')
  // Bob has to write while Leo is still away, so that he too is bound to him. He stays silent
  // until Leo has been deleted, and his next message then goes to Mia.
  await writes('bob', 'A refund, please')
  setStatus(desk.office, leo, operatorStatus.online, 0)
  await writes('ann', 'Are you there?')
  expect(chat.live.get('ann')!.currentoperatorid).toBe(leo)

  await desk.as('mia').call('hostOperators', 'oprsDelOperator', { id: leo })
  await writes('bob', 'Is nobody there?')
  expect(chat.live.get('bob')!.currentoperatorid).toBe(desk.as('mia').id)
})

it('lets who waits leave a message once the last agent has been gone for a minute', async () => {
  const { desk, store, chat, writes, left, all, goHome } = await startHandingShop()
  // Agents who may receive nobody are there but have no room, so both visitors end up waiting
  // instead of being served.
  store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
  const statusOf = (visitorid: string) => chat.live.get(visitorid)!.status
  addVisitor(desk, 'ann')
  addVisitor(desk, 'bob', { accessway: accessway.whatsapp, appid: 'shop' })
  for (const visitorid of ['ann', 'bob']) {
    await writes(visitorid, '转人工')
    await writes(visitorid, 'Hello?')
  }
  // Agents on a break are not gone: after five minutes both still wait. Only signing out starts
  // the minute, checked below at its half and at its end.
  all(operatorStatus.leave)
  await desk.pass(5)
  expect(['ann', 'bob'].map(statusOf)).toEqual([visitorStatus.wait, visitorStatus.wait])
  goHome()
  await desk.pass(0.5)
  expect(statusOf('ann')).toBe(visitorStatus.wait)
  await desk.pass(0.5)
  expect(['ann', 'bob'].map(statusOf)).toEqual([visitorStatus.visit, visitorStatus.leave])
  expect(chatState(desk.office, 'ann').leave).toBeTruthy()
  // No page tells customers of platforms where they stand.
  const told =
    "SELECT content FROM messages WHERE visitorid = ? AND msgtype = ? AND content LIKE '{%' ORDER BY id"
  expect(store.statement(told).pluck().all('ann', msgType.autoreply)).toEqual([])
  expect(store.statement(told).pluck().all('bob', msgType.autoreply)).toEqual([
    expect.stringContaining('当前等待人数2人'),
    expect.stringContaining('已收到您的留言'),
  ])
  expect((await left()).map(({ texts }) => texts)).toEqual([
    ['转人工', 'Hello?'],
    ['转人工', 'Hello?'],
  ])
})

it('answers who has waited for an agent, and keeps what a visitor asked who left the queue or lost their agent', async () => {
  const { desk, store, robotid, said, writes, left, goHome } = await startHandingShop()
  const night = { start: '2026-03-02 18:00', end: '2026-03-03 09:00' }
  const atNight = {
    worktime: { type: 2 as const, rules: [night] },
    reception: { mode: 0 as const, sub: 0 as const },
  }
  saveSetting(
    store,
    'reception_basic',
    { ...readSetting(store, 'reception_basic', robotid), ...atNight },
    robotid,
  )
  for (const visitorid of ['ann', 'bob', 'cho', 'dan']) addVisitor(desk, visitorid)
  await writes('ann', 'Is my sofa ready?')
  await writes('bob', 'Thank you!')
  // Ann and Bob wrote while there was room and have agents. From here on there is none, so Cho and
  // Dan wait in the queue.
  store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
  for (const text of ['Hello', 'How do I return an item?', 'Hello?']) await writes('cho', text)
  await writes('dan', 'My lamp is broken')
  visitorLeaves(desk.office, 'dan')
  await desk.pass(8 * 60)
  goHome()
  await desk.pass(1)
  await desk.pass(1)
  expect(said('cho')).toEqual(['Within two weeks.'])
  // Cho is missing because the question was answered, Bob because thanks need no answer. Dan's
  // message is kept though he left before the night.
  expect((await left()).map(({ texts }) => texts)).toEqual([['Is my sofa ready?'], ['My lamp is broken']])
  // The page has no form where the AI employee would take them.
  const told = store.statement('SELECT visitorid, content FROM messages WHERE msgtype = ?')
  expect(told.all(msgType.autoreply)).toEqual([
    { visitorid: 'ann', content: expect.stringContaining('We have your message') },
  ])
})

it('says what it is sure of to who waits for a person at night, and serves them again once an agent has answered', async () => {
  const { desk, store, writes, left, all, servedBy } = await startHandingShop()
  const mia = desk.as('mia')
  bindAccount(desk.office, mia.id, { kind: accessway.line, appid: 'shop', appname: 'Shop' })
  addVisitor(desk, 'ann', { accessway: accessway.line, appid: 'shop' })
  all(operatorStatus.offline)
  for (const text of ['转人工', 'How do I return an item?', 'And my sofa?']) await writes('ann', text)
  const told = "SELECT json_extract(content, '$.content') FROM messages WHERE msgtype = ? ORDER BY id"
  const kept = '已收到您的留言，我们会尽快回复。'
  // Three messages bring two replies: the notice comes once, the known answer once, and the sofa
  // gets nothing. All three still stay in the entry for the agents.
  expect(store.statement(told).pluck().all(msgType.autoreply)).toEqual([kept, 'Within two weeks.'])
  const [one] = await left()
  expect(one!.texts).toEqual(['转人工', 'How do I return an item?', 'And my sofa?'])

  const { sessionid, visitorid } = one!
  const to = { sessionid, visitorid, accessway: accessway.line, islocal: 0, contenttype: 0 } as const
  // An answer sent from the list of left messages ends the waiting by itself, with no call to
  // `settle`.
  await mia.call('hostLeave', 'leaveFastreplySend', { ...to, content: '{"content":"It is on its way"}' })
  await writes('ann', 'How do I return an item?')
  expect(servedBy('ann')).toBe(1)
})

it('receives who comes back after a break as the company settles for that hour', async () => {
  const { desk, store, chat, writes, left, all, servedBy, said, robotid } = await startHandingShop()
  // Changes only the hours and who receives in them, and keeps the rest of the setting as it
  // stands. Outside these hours the rule no longer holds.
  const settle = (mode: 0 | 1) => {
    const until = { start: '2026-03-02 00:00', end: '2026-03-02 12:00' }
    const given = {
      worktime: { type: 2 as const, rules: [until] },
      reception: { mode, sub: 1 as const },
    }
    const now = readSetting(store, 'reception_basic', robotid)
    saveSetting(store, 'reception_basic', { ...now, ...given }, robotid)
  }
  bindAccount(desk.office, desk.agents[0]!.id, { kind: accessway.line, appid: 'shop', appname: 'Shop' })
  for (const visitorid of ['ann', 'bob', 'cho'])
    addVisitor(desk, visitorid, { accessway: accessway.line, appid: 'shop' })
  const ask = async (visitorid: string) => {
    await writes(visitorid, 'How do I return an item?')
    return servedBy(visitorid)
  }

  settle(0)
  all(operatorStatus.offline)
  expect(await ask('ann')).toBe(1)
  all(operatorStatus.online)
  await desk.pass(10)
  expect(await ask('ann')).toBe(1)
  // Ten minutes of silence kept her with the AI employee though agents were back. After 61 she
  // counts as somebody new and gets an agent.
  await desk.pass(61)
  expect(await ask('ann')).toBe(0)
  // The agent owes nothing that was answered before.
  expect(unansweredIn(desk.office, chat.live.get('ann')!.sessionid)).toHaveLength(1)

  settle(1)
  expect([await ask('bob'), await ask('cho')]).toEqual([1, 1])
  // The break is measured from the last message. Bob writes after 45 minutes and again after 30,
  // so he is never away for long, while Cho has been silent for all 75 and is received anew.
  await desk.pass(45)
  expect(await ask('bob')).toBe(1)
  await desk.pass(30)
  // By now it is past noon. Who is talking is served to the end.
  expect([await ask('bob'), await ask('cho')]).toEqual([1, 0])
  all(operatorStatus.offline)
  await desk.pass(61)
  // Bob's break is now long enough as well, but the hours of the AI employee are over and all
  // agents are away. Nobody takes him, so four questions have brought three answers and the last
  // one is kept.
  expect(await ask('bob')).toBeUndefined()
  expect(said('bob')).toHaveLength(3)
  expect((await left()).map(({ texts }) => texts)).toContainEqual(['How do I return an item?'])
})
