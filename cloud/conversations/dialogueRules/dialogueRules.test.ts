/*
 * Checks when conversations end, go back to the queue or stay, and which open questions are kept:
 * after silence, when an agent or all agents are gone, and when the visitor leaves. `startTalks`
 * brings each visitor into a conversation; then a test changes settings or presence and lets
 * minutes pass with `desk.pass`, so that due jobs do their work. Results are read from the status
 * in `chat.live`, from the last stored message and from `leave_messages`. The minutes are chosen
 * to fall just before and just after a limit, so changing one can empty a test of its meaning.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { accessway, msgType, operatorStatus, visitorStatus } from '@/contract/enums'
import { triggerType } from '@/contract/flows/automations'
import { connectionBack, followPresence } from '@/cloud/company/agents/presence'
import { endSignIns } from '@/cloud/company/agents/signIn'
import { setStatus } from '@/cloud/company/agents/status'
import { awaitingAgent } from '../chat/turn/lastWord'
import type { MessageRow } from '../chat/schema'
import { toMessage } from '../chat/messages/toMessage'
import type { Office } from '../../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { toShown } from '@/cloud/visitor/shown'
import { chatState } from '@/cloud/visitor/state'
import { expectReturn, leaveConversations } from './absence'
import { takeEnd, takeLeave } from './departure'
import { endSilent } from './silence'

const { chat, leave, visit, wait } = visitorStatus

/**
 * `visitors` gives the channel of each name. The 'hello' of each is what opens a conversation, so
 * no agent has answered yet when this returns.
 */
async function startTalks(agents: string[], visitors: Record<string, number>) {
  const desk = await startDesk({ agents })
  await openWindows(desk)
  for (const [name, channel] of Object.entries(visitors)) {
    addVisitor(desk, name, { accessway: channel })
    write(desk, name, 'hello')
  }
  const { office } = desk
  const state = (visitorid: string) => office.chat.live.get(visitorid)!.status
  const last = 'SELECT msgtype FROM messages WHERE visitorid = ? ORDER BY id DESC LIMIT 1'
  const lastEvent = (visitorid: string) => office.store.statement(last).pluck().get(visitorid)
  return { desk, store: office.store, office, state, lastEvent }
}

describe('a silent conversation', () => {
  it('ends after the time of its channel, counted from the last message', async () => {
    const { desk, store, state, lastEvent } = await startTalks(['mia', 'lena'], {
      omar: accessway.web,
      ana: accessway.line,
      ben: accessway.web,
    })
    // A chat between colleagues is silent all through the test and must still be open at its end.
    const { visitorid } = await desk
      .as('mia')
      .call('hostChat', 'openColleagueChat', { oid: desk.as('lena').id })
    await desk.pass(600)
    expect([state('omar'), state('ana')]).toEqual([chat, chat])
    saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 1, thirdtime: 30 })
    // Starts the count anew for omar and ana. ben stays silent and is far beyond his 10 minutes
    // when the setting first applies.
    write(desk, 'omar', 'still there?')
    write(desk, 'ana', 'still there?')
    await desk.pass(9)
    // Who was silent for longer before the company wanted that talked on until then.
    expect(desk.office.chat.live.get('ben')!.endtime).toBe(desk.clock.now().getTime())
    // An agent's message counts as well: 18 minutes after omar's own text, but 9 after this one,
    // he is still in the conversation, and 2 minutes later he isn't.
    await desk.as('mia').call('hostChat', 'sendText', outgoing('omar', 'yes'))
    await desk.pass(9)
    expect(state('omar')).toBe(chat)
    await desk.pass(2)
    expect([state('omar'), lastEvent('omar'), state('ana')]).toEqual([visit, msgType.systemclosechat, chat])
    // Since ana's text 9 + 9 + 2 + 10 = 30 minutes have passed, the limit of the other channels.
    // She ends in `leave`, omar on the web in `visit`.
    await desk.pass(10)
    expect([state('ana'), state(visitorid)]).toEqual([leave, chat])
  })

  it('was over when its time was up, be the service down until the next morning', async () => {
    const { desk, store } = await startTalks(['mia'], { ana: accessway.line })
    saveSetting(store, 'chatautoend', { web: 0, webtime: 10, third: 1, thirdtime: 10 })
    await desk.as('mia').call('hostChat', 'sendText', outgoing('ana', 'Which size?'))
    await desk.restart()
    desk.clock.time = new Date(desk.clock.time.getTime() + 14 * 3_600_000)
    await desk.open('mia')
    await desk.pass(11)
    const { status, requesttime, endtime } = desk.office.chat.live.get('ana')!
    // The end is dated back to when the 10 minutes were up, not to the next morning when the
    // service noticed.
    expect([status, (endtime - requesttime) / 60_000]).toEqual([leave, 10])
    // What answers the agent still goes to the agents.
    expect(awaitingAgent(desk.office, desk.office.chat.live.get('ana')!)).toBe(desk.as('mia').id)
  })

  it('goes on where its visitor has written before its turn to end came', async () => {
    const { web } = accessway
    const { desk, store, state } = await startTalks(['mia'], { omar: web, ben: web, cho: web })
    saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
    // Only the clock moves here, because the test itself takes `endSilent` through its steps. All
    // three are due, and ben writes between the first step and the rest, so each has to be looked
    // at anew when its turn comes.
    desk.clock.pass(10)
    const ending = endSilent(desk.office)
    ending.next()
    write(desk, 'ben', 'still there?')
    while (!ending.next().done);
    expect(['omar', 'ben', 'cho'].map(state)).toEqual([visit, chat, visit])
  })

  it('has its whole time once an agent has taken who waited for longer', async () => {
    const { desk, store, state } = await startTalks(['mia'], {})
    saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
    // Nobody takes conversations by themselves now, so omar waits 12 minutes. Counted from his
    // 'hello' he would be over the limit as soon as mia accepts; the count must begin with her
    // accepting.
    store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await desk.pass(12)
    await desk.as('mia').call('hostChat', 'acceptChat', 'omar')
    await desk.pass(9)
    expect(state('omar')).toBe(chat)
    await desk.pass(1)
    expect(state('omar')).toBe(visit)
  })
})

it('tells customers of platforms that their question was kept, also after an away reply', async () => {
  const { desk, store, state } = await startTalks(['mia'], { ana: accessway.line })
  const mia = desk.as('mia')
  saveSetting(store, 'chatautoend', { web: 0, webtime: 10, third: 1, thirdtime: 10 })
  saveSetting(store, 'oleavereply', { meeting: '', dining: 'At lunch', rest: '', other: '' }, mia.id)
  await mia.call('hostMain', 'changeStatus', operatorStatus.leave, 2)
  // Gets the away reply 'At lunch'. That is no answer to the question, so at the end ana must also
  // hear that it was kept.
  write(desk, 'ana', 'Do you deliver to Ghent?')
  await desk.pass(10)
  expect(state('ana')).toBe(leave)
  const told = store.statement('SELECT content FROM messages WHERE msgtype = 17 ORDER BY id').pluck().all()
  expect(told).toEqual([expect.stringContaining('At lunch'), expect.stringContaining('We have your message')])
})

/** The service has started, and all windows that live on have returned. */
function startAgain(office: Office): void {
  // Has to come before `followPresence`, so that its timers are held by vitest and can be run at
  // once instead of waited for. The function it returns stops the service when the test is over.
  vi.useFakeTimers()
  const endService = followPresence(office)
  vi.runOnlyPendingTimers()
  vi.useRealTimers()
  onTestFinished(endService)
}

describe('an agent who goes offline', () => {
  const visitors = { omar: accessway.web }

  // Rule 1 ends the conversation even with a colleague online, and rule 2 leaves it alone, so the
  // visitor's own message stays the last. Rule 0 looks at the colleague: one online takes omar
  // from the queue, a busy one lets him wait there, and with nobody to come the conversation ends.
  it.each([
    [0, operatorStatus.online, chat, msgType.operatoracceptchat, true],
    [0, operatorStatus.busy, wait, msgType.chatautoback, true],
    [0, operatorStatus.offline, visit, msgType.offlineclosechat, false],
    [1, operatorStatus.online, visit, msgType.autoreply, true],
    [2, operatorStatus.online, chat, msgType.visitormsg, false],
  ] as const)(
    'by rule %i, with a colleague in state %i, leaves the conversation in state %i',
    async (rule, colleague, status, event, online) => {
      const { desk, store, office, state, lastEvent } = await startTalks(['mia', 'lena'], visitors)
      saveSetting(store, 'opofflineautoend', rule)
      if (colleague === operatorStatus.offline) endSignIns(office, desk.as('lena').id)
      else setStatus(office, desk.as('lena').id, colleague, 0)
      endSignIns(office, desk.as('mia').id)
      startAgain(office)
      await desk.pass(1)
      expect([state('omar'), lastEvent('omar')]).toEqual([status, event])
      expect(chatState(office, 'omar').online).toBe(online)
    },
  )

  // An online colleague takes ana from the queue directly, so there is no place to tell; behind a
  // busy one she gets one reply.
  it.each([
    [operatorStatus.busy, 1],
    [operatorStatus.online, 0],
  ])('tells platforms’ customers their place behind a colleague in state %i: %i', async (status, told) => {
    const { desk, store, office } = await startTalks(['mia', 'lena'], { ana: accessway.line })
    setStatus(office, desk.as('lena').id, status, 0)
    endSignIns(office, desk.as('mia').id)
    startAgain(office)
    await desk.pass(1)
    const count = store.statement('SELECT count(*) FROM messages WHERE msgtype = ?').pluck()
    expect(count.get(msgType.autoreply)).toBe(told)
  })

  it('leaves an open question once, with what the visitor adds, and shows them no end of it', async () => {
    const { desk, store, office } = await startTalks(['mia'], { omar: accessway.web, ana: accessway.web })
    write(desk, 'omar', 'Do you deliver?')
    await desk.as('mia').call('hostChat', 'sendText', outgoing('ana', 'We deliver everywhere'))
    endSignIns(office, desk.as('mia').id)
    startAgain(office)
    await desk.pass(1)
    const last = store.statement('SELECT * FROM messages WHERE visitorid = ? ORDER BY id DESC LIMIT 1')
    const shown = (name: string) => toShown(office, toMessage(last.get(name) as MessageRow), 'en')
    // omar's question is open, so `release` marks the closing event with `unserved` and his page
    // shows nothing of it. ana had her answer and sees the end.
    expect([shown('omar'), shown('ana')]).toEqual([undefined, expect.objectContaining({ event: 'ended' })])
    write(desk, 'omar', 'Also on Sundays?')
    const left = store.statement('SELECT lastmsg FROM leave_messages WHERE visitorid = ?').pluck()
    // What omar adds after the end goes into the same entry: one row, with his latest words.
    expect(left.all('omar')).toEqual(['Also on Sundays?'])
  })

  it('has the whole time to come back after each break', async () => {
    const { desk, store, office, state } = await startTalks(['mia'], visitors)
    const agentid = desk.as('mia').id
    await desk.pass(1)
    // Written past `setStatus`, so that the only absences announced are the two calls of `leaves`.
    store.statement('UPDATE agents SET status = 0').run()
    endSignIns(office, agentid)
    const leaves = () => expectReturn(office, { agentid, before: operatorStatus.online, status: 0 })
    leaves()
    await desk.pass(0.4)
    // Cancels the first job and orders a new one. At 0.8 minutes the first would have been due,
    // but only 0.4 have passed since this call; at 0.6 the new one has run.
    leaves()
    await desk.pass(0.4)
    expect(state('omar')).toBe(chat)
    await desk.pass(0.2)
    expect(state('omar')).toBe(visit)
  })

  it('keeps the conversations that haven’t gone to others when the agent is back', async () => {
    let time = 0
    // No two conversations go in one piece.
    vi.spyOn(performance, 'now').mockImplementation(() => (time += 1_000))
    onTestFinished(() => void vi.restoreAllMocks())
    const { web } = accessway
    const { desk, store, office, state } = await startTalks(['mia', 'lena'], {
      omar: web,
      ben: web,
      cho: web,
    })
    saveSetting(store, 'opofflineautoend', 1)
    await desk.pass(1)
    const agentid = office.chat.live.get('omar')!.currentoperatorid
    setStatus(office, agentid, operatorStatus.offline, 0)
    // The agent is back as soon as the first conversation has ended. `release` asks before each
    // one whether they are still gone, so it stops there and ben and cho stay.
    office.events.on('ended', () => setStatus(office, agentid, operatorStatus.online, 0))
    await desk.pass(1)
    expect(['omar', 'ben', 'cho'].map(state)).toEqual([visit, chat, chat])
  })

  it('loses nothing by a long stop of the service right after the window was gone for a moment', async () => {
    const { desk, store, office, state } = await startTalks(['mia'], visitors)
    store.statement('UPDATE agents SET status = 0').run()
    // Due at once, as a job is that was ordered before a long stop. While the lines count as cut
    // off, its work only orders the whole wait again.
    office.jobs.add(leaveConversations, { agentid: desk.as('mia').id })
    await desk.pass(0.1)
    expect(state('omar')).toBe(chat)
  })

  it('leaves nothing when the service stops, but when the window doesn’t come back with it', async () => {
    const { desk, store, office, state } = await startTalks(['mia'], visitors)
    // What is left of a stop: nobody is there, and nobody heard of it.
    store.statement('UPDATE agents SET status = 0').run()
    const stopped = desk.clock.now().getTime()
    store.statement('UPDATE agent_states SET until = ?').run(stopped)
    startAgain(office)
    await desk.pass(1)
    expect(state('omar')).toBe(chat)
    // This time the window doesn't return, so after the next start the wait runs out: not yet at
    // 0.2 minutes, but by 1.2.
    endSignIns(office, desk.as('mia').id)
    followPresence(office)() // A start that ends at once.
    startAgain(office)
    await desk.pass(0.2)
    expect(state('omar')).toBe(chat)
    await desk.pass(1)
    expect(state('omar')).toBe(visit)
    // `release` takes the latest `until` of the agent's states, so the end is dated to the stop
    // and not to when the job ran.
    expect(office.chat.live.get('omar')!.endtime).toBe(stopped)
  })
})

describe('lines of all agents that break at once', () => {
  // Sets up all that could end or move a conversation during an outage: a limit of 10 silent
  // minutes, a flow for a silent agent, one that says goodbye 5 minutes after a question and then
  // ends the dialogue, and a visitor in the queue.
  async function breakLines() {
    const talks = await startTalks(['mia', 'lena'], { omar: accessway.web, ana: accessway.line })
    const { desk, store, office } = talks
    saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 1, thirdtime: 10 })
    const silence = { type: triggerType.agentSilent, timeout: 300, target: 'end' }
    const question = { type: triggerType.message, limit: 0, rule: 0, target: 'wait' } as const
    await automate(
      desk,
      [silence, question],
      [
        ['wait', 'delaywaiting', 'say', { delay: '0:5:0' }],
        ['say', 'message', 'end', saying('Goodbye')],
        ['end', 'enddialogue', null],
      ],
    )
    write(desk, 'omar', 'Are you there?')
    // With one conversation each both agents are full, so tom has to wait.
    store.statement('UPDATE agents SET maxreception = 1').run()
    addVisitor(desk, 'tom', { accessway: accessway.line })
    write(desk, 'tom', 'hello')
    await desk.pass(1)
    const ids = ['mia', 'lena'].map((name) => desk.as(name).id)
    for (const id of ids) {
      desk.clock.pass(0.01)
      // Offline, but not signed out: this is what makes it a broken line and not a departure. The
      // small step of the clock makes lena the last to go.
      setStatus(office, id, operatorStatus.offline, 0)
    }
    const live = (visitorid: string) => office.chat.live.get(visitorid)!
    return {
      ...talks,
      ids,
      states: () => ['omar', 'ana', 'tom'].map(talks.state),
      agentsOf: () => ['omar', 'ana'].map((name) => live(name).currentoperatorid),
      async pass(minutes: number) {
        // Goes in half minutes, so that jobs ordered on the way get their turn before the next
        // stretch.
        for (let half = 0; half < minutes * 2; half++) await desk.pass(0.5)
      },
    }
  }

  it('end and move no conversations until each agent had the usual time after the first who is back', async () => {
    const { desk, store, office, ids, states, agentsOf, pass } = await breakLines()
    // Past the 10 silent minutes and past the goodbye, which was sent once, yet the step behind it
    // has ended nothing.
    await pass(14)
    expect([states(), agentsOf()]).toEqual([[chat, chat, wait], ids])
    expect(
      store.statement("SELECT count(*) FROM messages WHERE content LIKE '%Goodbye%'").pluck().get(),
    ).toBe(1)
    connectionBack(office, ids[0]!)
    // Still within the time to return, which now runs for lena too, from the moment mia is back.
    await desk.pass(0.4)
    expect([states(), agentsOf()]).toEqual([[chat, chat, wait], ids])
    await pass(1)
    // lena's time is up and ana is back in the queue, where no agent is set. mia is online but
    // full with omar, so ana can't go to her.
    expect(agentsOf()).toEqual([ids[0], 0])
    await pass(10)
    expect(states()[0]).toBe(visit)
  })

  it('count as agents who left after a quarter of an hour, or once the last of them signs out', async () => {
    const { states, pass } = await breakLines()
    await pass(17)
    expect(states()).toEqual([visit, leave, leave])
    const { office, ids, ...others } = await breakLines()
    // lena was the last to go, so her signing out settles it within 2 minutes instead of 15.
    endSignIns(office, ids[1]!)
    await others.pass(2)
    expect(others.states()).toEqual([visit, leave, leave])
  })
})

it('keeps the question of a visitor who closes the page before an agent has answered', async () => {
  const visitors = { omar: accessway.web, ana: accessway.web, tom: accessway.web, spam: accessway.web }
  const { desk, store, office, state } = await startTalks(['mia'], visitors)
  for (const name of Object.keys(visitors)) write(desk, name, 'Do you deliver to Ghent?')
  await desk.as('mia').call('hostChat', 'sendText', outgoing('ana', 'We do'))
  // Thanks after an answer are no open question, so nothing of ana's may be kept.
  write(desk, 'ana', 'Great, thanks')
  await desk.as('mia').call('hostChat', 'addBlacklist', { visitorid: 'spam', reason: '', blockip: 0 })
  for (const name of ['omar', 'ana', 'spam']) takeLeave(office, name)
  // Switched off only now: the three before left while it was in force, and tom's conversation
  // must survive his closed page.
  saveSetting(store, 'vcwautoend', 0)
  takeLeave(office, 'tom')
  expect([state('omar'), state('ana'), state('tom')]).toEqual([leave, leave, chat])
  const left = store.statement('SELECT visitorid, operatorid FROM leave_messages').all()
  // Only omar is left: ana had her answer, and spam is on the blacklist.
  expect(left).toEqual([{ visitorid: 'omar', operatorid: desk.as('mia').id }])
})

it('keeps what a visitor asked who ends the conversation without an answer, and tells them so on the page', async () => {
  const visitors = { omar: accessway.web, ana: accessway.web, tom: accessway.web }
  const { desk, store, office, state } = await startTalks(['mia'], visitors)
  for (const name of Object.keys(visitors)) write(desk, name, 'Do you deliver to Ghent?')
  await desk.as('mia').call('hostChat', 'sendText', outgoing('ana', 'We do'))
  for (const name of ['omar', 'ana']) takeEnd(office, name)
  // tom closes the page instead of ending the conversation. His question is kept like omar's, but
  // only omar, who is still there to read it, is told so.
  takeLeave(office, 'tom')
  expect([state('omar'), state('ana'), state('tom')]).toEqual([visit, visit, leave])
  const left = store.statement('SELECT visitorid FROM leave_messages ORDER BY id').pluck().all()
  expect(left).toEqual(['omar', 'tom'])
  const told = store.statement('SELECT visitorid, content FROM messages WHERE msgtype = ?')
  expect(told.all(msgType.autoreply)).toEqual([
    { visitorid: 'omar', content: expect.stringContaining('We have your message') },
  ])
})
