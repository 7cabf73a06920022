/*
 * Runs the acts on conversations against a desk built for each test and checks what they leave
 * behind. A test starts the desk, opens its windows, adds a visitor who writes, then calls acts
 * directly as the service, an AI employee or an agent, or goes through an agent's own calls.
 * Results are read from the live session, the fact tables and the events told. Time moves only
 * where a test passes it on the desk's clock.
 */
import { expect, it } from 'vitest'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import { isVisible } from '@/contract/sessionFilter'
import type { FactTables } from '@/cloud/company/facts/schema'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, synced, write } from '@/cloud/testing/visitors'
import { contentText, messagesOf } from '../messages/messages'
import { visitorRates } from '../visitorActions'
import { assignRobot } from './assign'
import { agent, robot, SERVICE, type By } from './by'
import { end } from './end'
import { reachOut } from './reachOut'
import { say } from './say'
import { tagSession } from './tag'
import { handOver, transfer } from './transfer'

const text = (content: string) => ({ contenttype: 0, content: contentText('txt', { content }) })

/** Omar has asked Mia something. */
async function startTalk(agents: string[]) {
  const desk = await startDesk({ agents })
  const { office } = desk
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  const facts = (name: keyof FactTables) =>
    office.store.all(office.store.query.selectFrom(name).selectAll()) as object[]
  return { desk, office, facts, live: office.chat.live.get('omar')! }
}

it('answers a visitor with what an AI employee says, not with texts of rules', async () => {
  const { desk, office, facts, live } = await startTalk(['mia'])
  say(office, live, SERVICE, text('All lines are busy'))
  // A text of the service leaves the visitor waiting, so the time since their question keeps
  // running.
  expect(live.waitsince).toBeGreaterThan(0)
  desk.clock.pass(1)
  assignRobot(office, live, 7)
  expect(say(office, live, robot(7), text('How can I help?'))).toMatchObject({
    msgtype: msgType.robotmsg,
    sender: 7,
  })
  expect(live.waitsince).toBe(0)
  // One minute passed between question and answer, hence 60,000 ms. The single row also shows that
  // the service's text was not counted as a response.
  expect(facts('response_times')).toMatchObject([{ agentid: 7, agenttype: 1, span: 60_000, isfirst: 1 }])
})

it('moves conversations by rules under agent 0: to whoever else is free, or back into the queue', async () => {
  const { desk, office, facts, live } = await startTalk(['mia', 'lena'])
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  expect(handOver(office, live, SERVICE)).toEqual({ to: 'agent', agentid: lena.id })
  // The service has id 0, so `agentid` is 0, while `fromid` still names Mia, who had the
  // conversation.
  expect(facts('chat_transfers')).toMatchObject([{ agentid: 0, fromid: mia.id, toid: lena.id }])

  await mia.call('hostMain', 'changeStatus', 3, 0)
  // With Mia's status changed, nobody is left to take over from Lena, so the operator is cleared
  // to 0.
  expect(handOver(office, live, SERVICE)).toEqual({ to: 'wait' })
  expect(live).toMatchObject({ status: visitorStatus.wait, currentoperatorid: 0 })
  await mia.call('hostChat', 'acceptChat', 'omar')
  const away = { to: 'agents', agents: [lena.id], otherwise: 'leaveMessage' } as const
  await lena.call('hostMain', 'changeStatus', 2, 1)
  handOver(office, live, SERVICE, { to: away })
  // Giving up ends the conversation and passes its id to `leaveUnserved`, which sets `unserved` to
  // 2. The session is looked up again because the visitor's current one is fetched anew after the
  // ending.
  expect(office.chat.live.get('omar')).toMatchObject({ status: visitorStatus.visit, unserved: 2 })
  expect(facts('chat_endings')).toMatchObject([{ agentid: 0, endtype: msgType.systemclosechat }])
})

it('keeps who handed a visitor to whom, also where the visitor waits in between', async () => {
  const { desk, office, facts, live } = await startTalk(['mia'])
  const mia = desk.as('mia')
  transfer(office, live, SERVICE, robot(7))
  await mia.call('hostMain', 'changeStatus', 3, 0)
  expect(handOver(office, live, robot(7))).toEqual({ to: 'wait' })
  // Still one row: while the visitor waits, there is no receiver to record.
  expect(facts('chat_transfers')).toMatchObject([{ toid: 7 }])
  await mia.call('hostChat', 'acceptChat', 'omar')
  const passed = { agentid: 0, fromid: 7, fromtype: 1, toid: mia.id, totype: 0 }
  // `assign` writes the second row on acceptance, because the visitor was waiting and an AI
  // employee had the conversation last.
  expect(facts('chat_transfers')).toMatchObject([{ toid: 7 }, passed])
})

it('tags and ends by itself, told as done by the service', async () => {
  const { office, live } = await startTalk(['mia'])
  const heard: unknown[] = []
  for (const name of ['tagged', 'ended'] as const) office.events.on(name, ({ by }) => heard.push([name, by]))
  addDirectory(office, wordsIn('cn'), true)
  tagSession(office, live, SERVICE, 2)
  // Setting the same tag twice must tell only one event, as the list below shows.
  tagSession(office, live, SERVICE, 2)
  end(office, live, SERVICE)
  // Lets pending microtasks run before the events heard are compared.
  await Promise.resolve()
  expect(live.stagids).toBe('2')
  expect(heard).toEqual([
    ['tagged', SERVICE],
    ['ended', SERVICE],
  ])
})

it('puts no tag on again by itself that an agent has taken off, until an agent does', async () => {
  const { desk, office, live } = await startTalk(['mia'])
  const mia = agent(desk.as('mia').id)
  addDirectory(office, wordsIn('cn'), true)
  const tagged = (by: By, isOn = true) => {
    tagSession(office, live, by, 2, isOn)
    return live.stagids
  }
  // The entries run from left to right, each giving the tags after its step: once Mia takes tag 2
  // off, neither the service nor the AI employee gets it back on.
  expect([tagged(SERVICE), tagged(mia, false), tagged(SERVICE), tagged(robot(7))]).toEqual(['2', '', '', ''])
  // Mia's own tagging lifts that bar. A removal by the service sets none, so the service can tag
  // again.
  expect([tagged(mia), tagged(SERVICE, false), tagged(SERVICE)]).toEqual(['2', '', '2'])
})

it('begins the next conversation with what a company writes after an ended one, without moving it up', async () => {
  const desk = await startDesk()
  const { office } = desk
  await openWindows(desk)
  addVisitor(desk, 'lin', { accessway: accessway.line, appid: 'line-1' })
  // Looked up at each call, since `reachOut` begins another session after an ended one.
  const live = () => office.chat.live.get('lin')!
  write(desk, 'lin', 'thanks')
  end(office, live(), SERVICE)
  const { sessionid, lastmsgtime } = live()
  // Takes what has changed for Mia so far, so that the next call returns only what `reachOut`
  // causes.
  await synced(desk.as('mia'))
  desk.clock.pass(60)
  reachOut(office, 'lin', text('Ten percent off?'))
  // An hour has passed, yet `lastmsgtime` is the old one: only the text shown changes, not the
  // place in the list.
  const shown = { visitorid: 'lin', lastmsg: 'Ten percent off?', lastmsgtime }
  expect(await synced(desk.as('mia'))).toEqual({ Sessions: [expect.objectContaining(shown)] })
  // The conversation before stays where it was for who had it, and can still be rated.
  expect(isVisible(live(), { id: live().lastchatoid, groupid: 1, seesAll: false })).toBe(true)
  visitorRates(office, 'lin', { score: 1, tags: [], remark: '' }, 'r1')
  // The rating belongs to the ended conversation, although the next has already begun.
  expect(office.store.statement('SELECT sessionid FROM scores').pluck().get()).toBe(sessionid)
  write(desk, 'lin', 'yes please')
  const own = messagesOf(office, live().sessionid).map(({ content }) => content)
  expect(own).toEqual(expect.arrayContaining([text('Ten percent off?').content, text('yes please').content]))
  expect(live().sessionid).not.toBe(sessionid)
})
