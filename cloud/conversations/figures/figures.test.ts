/*
 * Plays conversations at a simulated desk and checks the figures that come out, from the
 * ready-made day of `playDay` or from visits scripted in the test. A script moves the clock by
 * hand, so the waits are known exactly, and asks for the figures through totals, trends, groupings
 * and rows for agents. Where the history is read too, the conversations must have ended and
 * `catchUp` must have run until it has nothing left. Some tests also have `countAnew` count again
 * and compare. Each test sets up its own desk or day, so none relies on another.
 */
import { expect, it } from 'vitest'
import { accessway, operatorStatus } from '@/contract/enums'
import { china__area } from '@/contract/places/areas'
import { assign, assignRobot } from '../chat/acts/assign'
import { agent, robot, type By } from '../chat/acts/by'
import { endChat } from '../chat/acts/end'
import { say } from '../chat/acts/say'
import { handOver, transfer } from '../chat/acts/transfer'
import { contentText } from '../chat/messages/messages'
import type { Decision } from '../chat/routing/step'
import { beginVisit } from '../chat/visitors/visits'
import { catchUp } from '@/cloud/insights/history/enter'
import { sessionsOf } from '@/cloud/insights/history/search'
import { countAnew } from '@/cloud/testing/countAnew'
import { at, day, playDay, shop } from '@/cloud/testing/countedDay'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { countByAgent } from './byAgent'
import { chatTrend, countChats, countChatsBy } from './chats'
import { peopleTrend } from './people'
import { agentDays, agentTimes } from './presence'

it('counts a day as a person would, together and by channel, way, page and hour', async () => {
  const { store, mia, leo } = await playDay()
  expect(
    countChats(
      store,
      [
        'visitors',
        'visits',
        'chats',
        'valid',
        'missed',
        'delayed',
        'swift',
        'invitations',
        'ratings',
        'satisfied',
        'leads',
      ],
      day,
    ),
  ).toEqual({
    visitors: 4,
    visits: 4,
    chats: 4,
    valid: 3,
    missed: 1,
    delayed: 1,
    swift: 2,
    invitations: 1,
    ratings: 1,
    satisfied: 1,
    leads: 1,
  })
  // Omar's second question waited for two agents: (20 + 190 + 0) / 3 and (20 + 40 + 190 + 0) / 4 seconds.
  expect(countChats(store, ['averageFirstResponse', 'averageResponse'], day)).toEqual({
    averageFirstResponse: 70,
    averageResponse: 63,
  })
  // The four groups share out those received: 2 + 1 + 0 + 0 = 3.
  const people = { received: 3, newVisitors: 2, newCustomers: 1, oldVisitors: 0, oldCustomers: 0 }
  expect(peopleTrend(store, day, 'day')).toEqual([{ time: '03-02', ...people }])

  expect(countChatsBy(store, 'account', ['chats'], day)).toMatchObject([
    { accessway: accessway.web, chats: 3 },
    { accessway: accessway.line, appname: 'Shop', chats: 1 },
  ])
  // Narrowed to the web, three of the four visits remain, so the rows of both groupings below add
  // up to 3.
  const web = { ...day, channels: [accessway.web] }
  expect(countChatsBy(store, 'engine', ['visits'], web)).toEqual([
    { engine: 0, visits: 1 },
    { engine: 1, visits: 1 },
    { engine: 7, visits: 1 },
  ])
  expect(countChatsBy(store, 'landing', ['visitors'], web)).toEqual([
    { address: `${shop}sofa`, visitors: 2 },
    { address: `${shop}lamp`, visitors: 1 },
  ])
  const hours = chatTrend(store, ['chats'], day, 'hour')
  // Hours without a conversation must be there too, with a zero; the filter below then leaves the
  // two busy ones, 2 + 2 = 4.
  expect(hours).toHaveLength(24)
  expect(hours.filter(({ chats }) => chats)).toEqual([
    { time: '03-02 10:00', chats: 2 },
    { time: '03-02 11:00', chats: 2 },
  ])

  // A list of a whole country's cities has to work like a short one. Two of the four visits
  // remain; those from elsewhere drop out.
  const everyCity = china__area.flatMap(({ cities }) => cities)
  expect(countChats(store, ['visits'], { ...day, areas: everyCity })).toEqual({ visits: 2 })

  // Agents and AI employees who came first widen each other: 3 for Mia and 1 for 7 give 4, not the
  // overlap. Leo received nobody, so `firstAgents` finds 0 for him, while as `reader` he still
  // sees the one conversation handed to him.
  const narrowed: [chats: number, wanted: object][] = [
    [2, { areas: ['深圳市'] }],
    [1, { areas: ['日本'] }],
    [2, { isMobile: true }],
    [1, { hasLead: true }],
    [1, { accounts: ['line-1'] }],
    [3, { firstAgents: [mia] }],
    [0, { firstAgents: [leo] }],
    [4, { firstAgents: [mia], firstRobots: [7] }],
    [1, { rated: [mia] }],
    [3, { alone: true }],
    [1, { reader: leo }],
  ]
  // `wanted` stands on both sides only so that a failure shows which narrowing it was.
  for (const [chats, wanted] of narrowed)
    expect([wanted, countChats(store, ['chats'], { ...day, ...wanted })]).toEqual([wanted, { chats }])
})

it('counts for agents what they received, took part in or did alone', async () => {
  const { store, mia, leo } = await playDay()
  // Turns each row into a tuple in the order of the figures asked for, after the id. With `people`
  // empty nobody is left out, and even Leo, who has no conversations of his own by `first`, gets a
  // row.
  const rows = (basis: 'first' | 'part' | 'alone') =>
    countByAgent(
      store,
      ['chats', 'valid', 'missed', 'agentMessages', 'averageFirstResponse', 'handedOut', 'handedIn'],
      { ...day, basis, people: [] },
    ).map((row) => [
      row.agentid,
      row.chats,
      row.valid,
      row.missed,
      row.agentMessages,
      row.averageFirstResponse,
      row.handedOut,
      row.handedIn,
    ])
  // Leo only got what somebody else had received.
  expect(rows('first')).toEqual([
    [7, 1, 1, 0, 1, 0, 0, 0],
    [mia, 3, 2, 1, 3, 105, 1, 0],
    [leo, 0, 0, 0, 0, 0, 0, 1],
  ])
  // By `first`, Mia's 105 is (20 + 190) / 2, as the conversation that Leo answered stays hers. By
  // `part` she keeps her own 20, and the one she handed on is neither valid nor missed for her.
  // Leo's 70 runs from when he got the visitor, not the 190 since the visitor wrote.
  expect(rows('part')).toEqual([
    [7, 1, 1, 0, 1, 0, 0, 0],
    [mia, 3, 1, 1, 2, 20, 1, 0],
    [leo, 1, 1, 0, 1, 70, 0, 1],
  ])
  // The conversation that went from Mia to Leo was done alone by nobody, so 1 + 2 + 0 = 3, as with
  // `alone` in the narrowings above.
  expect(rows('alone').map(([id, chats]) => [id, chats])).toEqual([
    [7, 1],
    [mia, 2],
    [leo, 0],
  ])
})

it('has the first response of an agent begin when the visitor wrote, in the queue and after an AI employee alike', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  await openWindows(desk)
  const { office, clock } = desk
  const { store } = office
  const mia = agent(desk.as('mia').id)
  // Looked up at each use, because Omar has no live conversation yet when this is defined.
  const live = () => office.chat.live.get('omar')!
  const answer = (by: By) =>
    say(office, live(), by, { contenttype: 0, content: contentText('txt', { content: 'hello' }) })
  addVisitor(desk, 'omar')
  assignRobot(office, beginVisit(office, 'omar'), 7)
  write(desk, 'omar', 'Are you open today?')
  answer(robot(7))
  clock.pass(5)
  write(desk, 'omar', 'A person, please')
  clock.pass(1)
  transfer(office, live(), robot(7), mia)
  clock.pass(0.5)
  answer(mia)
  write(desk, 'omar', 'Thanks')
  clock.pass(1)
  answer(mia)
  endChat(office, live(), 'visitorendchat', {}, { isGone: true })
  // `catchUp` is repeated until it reports nothing more to do; the history row read below depends
  // on it.
  while (catchUp(office));

  const times = store.query.selectFrom('response_times').select(['agenttype', 'span', 'wait', 'isfirst'])
  // The clock passes minutes. Mia answers 1 + 0.5 minutes after the visitor wrote, hence a `wait`
  // of 90_000, but only 0.5 after she got him, hence a `span` of 30_000. Without a handover in
  // between, as in the last row, both are the same.
  expect(store.all(times)).toEqual([
    { agenttype: 1, span: 0, wait: 0, isfirst: 1 },
    { agenttype: 0, span: 30_000, wait: 90_000, isfirst: 1 },
    { agenttype: 0, span: 60_000, wait: 60_000, isfirst: 0 },
  ])
  // The history keeps seconds and `counted_chats` milliseconds. Mia's answer has `isfirst` = 1 and
  // so replaces the 0 of the AI employee; her second, with `isfirst` = 0, leaves the 90_000 alone.
  expect(store.statement('SELECT responsetime FROM history').pluck().all()).toEqual([90])
  expect(store.statement('SELECT firstspan FROM counted_chats').pluck().all()).toEqual([90_000])
})

it('leaves the answer to the agents once an AI employee has handed somebody over, be it that they wait in vain', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  await openWindows(desk)
  const { office, clock } = desk
  const { store } = office
  const mia = agent(desk.as('mia').id)
  const hello = { contenttype: 0, content: contentText('txt', { content: 'hello' }) }
  const live = (visitorid: string) => office.chat.live.get(visitorid)!
  const handOn = (visitorid: string, to?: Decision) => {
    addVisitor(desk, visitorid)
    assignRobot(office, beginVisit(office, visitorid), 7)
    write(desk, visitorid, 'hi')
    say(office, live(visitorid), robot(7), hello)
    write(desk, visitorid, 'A person, please')
    const outcome = handOver(office, live(visitorid), robot(7), { to })
    // Passes for those already waiting as well, so Omar, who comes first, has waited 3 × 9 = 27
    // minutes when Mia answers him.
    clock.pass(9)
    return outcome.to
  }
  // Has to come before the handovers: with the only agent busy, they end in `wait` instead of with
  // her.
  await desk.as('mia').call('hostMain', 'changeStatus', operatorStatus.busy, 0)
  const outcomes = [handOn('omar'), handOn('anna'), handOn('bo', { to: 'leaveMessage' })]
  expect(outcomes).toEqual(['wait', 'wait', 'leaveMessage'])
  assign(office, live('omar'), mia.id)
  say(office, live('omar'), mia, hello)
  for (const visitorid of ['omar', 'anna'])
    endChat(office, live(visitorid), 'visitorendchat', {}, { isGone: true })
  while (catchUp(office));

  // Anna waited in vain; Bo was asked to leave a message at once. Omar had his answer after 27 minutes.
  const figures = ['valid', 'missed', 'averageFirstResponse'] as const
  // Omar's 1_620 seconds and the immediate answer that Bo keeps from the AI employee give (1_620 +
  // 0) / 2 = 810. Anna has no first response any more and stays out of the average.
  expect(countChats(store, [...figures, 'averageResponse'], day)).toEqual({
    valid: 2,
    missed: 1,
    averageFirstResponse: 810,
    averageResponse: 810,
  })
  // For its own part the AI employee did answer all three, Anna included, though her conversation
  // as a whole is missed. Mia has Omar alone, since Anna never reached her.
  expect(countByAgent(store, figures, { ...day, basis: 'first', people: [] })).toEqual([
    { agentid: 7, valid: 3, missed: 0, averageFirstResponse: 0 },
    { agentid: mia.id, valid: 1, missed: 0, averageFirstResponse: 1_620 },
  ])
  const ids = store.statement('SELECT id FROM history').pluck().all() as number[]
  const past = sessionsOf(store, ids, { id: 0, seesAll: true })
  const unanswered = (time: 'accesstime' | 'responsetime') =>
    past.filter((one) => one[time] === null).map(({ visitorid }) => visitorid)
  // The history must tell the same as the figures: what the AI employee said to Anna before the
  // handover leaves neither time behind.
  expect([unanswered('accesstime'), unanswered('responsetime')]).toEqual([['anna'], ['anna']])
  // Counting again must also arrive at the answers withdrawn by a handover, not just at plain
  // conversations.
  const { kept, anew } = countAnew(store)
  expect(anew).toEqual(kept)
})

it('finds the same in what was stored before anything was counted', async () => {
  const { kept, anew } = countAnew((await playDay()).store)
  expect(anew).toEqual(kept)
})

it('keeps the exact wait where the history has whole seconds alone, as for answers of long ago', async () => {
  const desk = await startDesk()
  const { office, clock } = desk
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'Are you open today?')
  // 30.4 seconds, given in minutes. The fraction matters: a figure taken from the whole seconds of
  // the history would be 30_000.
  clock.pass(30.4 / 60)
  await desk.as('mia').call('hostChat', 'sendText', outgoing('omar', 'Yes'))
  await desk.as('mia').call('hostChat', 'closeChat', 'omar')
  while (catchUp(office));
  // Without `wait` the `span` has to serve, which is just as long here because nobody handed the
  // visitor over.
  office.store.statement('UPDATE response_times SET wait = NULL').run()
  countAnew(office.store)
  const spans = office.store.statement('SELECT firstspan FROM counted_chats').pluck().all()
  expect(spans).toEqual([30_400])
})

it('tells how long agents were in which state, day by day past midnight', async () => {
  const desk = await startDesk({ now: '2026-03-02T22:00:00' })
  const { store } = desk.office
  const mia = desk.as('mia')
  await mia.call('hostMain', 'changeStatus', 3, 0)
  desk.clock.pass(60)
  await mia.call('hostMain', 'changeStatus', 1, 0)
  desk.clock.pass(120)
  // The last state is still running and the period goes on to the end of 03-03, so `now`, 01:00
  // that day, is where counting stops.
  const now = desk.clock.now().getTime()
  const days = { begin: day.begin, end: at('2026-03-04T00:00:00') }
  expect(agentTimes(store, days, now).get(mia.id)).toEqual({
    signedIn: 10_800,
    online: 7_200,
    busy: 3_600,
    away: 0,
    hidden: 0,
  })
  // The three hours from 22:00 are cut at midnight: two belong to 03-02 and one to 03-03.
  expect(agentDays(store, mia.id, days, now).map(({ time, spans }) => [time, spans.signedIn])).toEqual([
    ['03-02', 7_200],
    ['03-03', 3_600],
  ])
})
