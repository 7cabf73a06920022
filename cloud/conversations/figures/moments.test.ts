/*
 * Checks to which day, agent and channel something is counted when it is spread over several. The
 * first test leads visitors past midnight and looks at the daily trend after each stage; the
 * others pass one visitor from an AI employee to agents and compare the rows of `countByAgent`.
 * The order of the acts is what is tested, since the same acts in another order would give other
 * figures.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { assignRobot } from '../chat/acts/assign'
import { agent, robot } from '../chat/acts/by'
import { endChat } from '../chat/acts/end'
import { reachOut } from '../chat/acts/reachOut'
import { say } from '../chat/acts/say'
import { transfer } from '../chat/acts/transfer'
import { contentText } from '../chat/messages/messages'
import { visitorRates } from '../chat/visitorActions'
import { beginVisit } from '../chat/visitors/visits'
import { changeCustomer } from '@/cloud/crm/customers/records'
import { catchUp } from '@/cloud/insights/history/enter'
import { find } from '@/cloud/testing/searchHistory'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { countByAgent, type Basis } from './byAgent'
import { chatTrend, countChats, countChatsBy } from './chats'

/**
 * In minutes, as `clock.pass` takes them; hence the factor 60_000 where milliseconds are needed.
 */
const DAY = 24 * 60
/**
 * A text without an offset is read as local time, so `begin` is local midnight.
 */
const at = (text: string) => new Date(text).getTime()
const begin = at('2026-03-02T00:00:00')
const days = { begin, end: begin + 3 * DAY * 60_000 }
const greeting = { contenttype: 0, content: contentText('txt', { content: 'hello' }) }

it('places visits, conversations and leads on the days on which they happened', async () => {
  const desk = await startDesk({ agents: ['mia'], now: '2026-03-02T23:50:00' })
  const { office, clock } = desk
  const mia = desk.as('mia')
  await openWindows(desk)
  const trend = () => {
    while (catchUp(office));
    return chatTrend(office.store, ['visitors', 'chats', 'missed', 'leads'], days, 'day').map(
      ({ visitors, chats, missed, leads }) => [visitors, chats, missed, leads],
    )
  }
  const past = async () => (await find(mia)).list.Item2.map(({ visitorid }) => visitorid)

  // Omar opens the page before midnight and asks after it; the company writes to Lin, who says nothing.
  addVisitor(desk, 'omar')
  beginVisit(office, 'omar')
  addVisitor(desk, 'lin', { accessway: accessway.line, appid: 'line-1' })
  reachOut(office, 'lin', greeting)
  clock.pass(20)
  write(desk, 'omar', 'hi')
  // Omar's visit at 23:50 belongs to the first day and his conversation, begun with his message at
  // 00:10, to the second. Lin appears nowhere as long as only the company has written.
  expect(trend()).toEqual([
    [1, 0, 0, 0],
    [0, 1, 0, 0],
    [0, 0, 0, 0],
  ])
  // Both conversations are still live, so the history is empty.
  expect(await past()).toEqual([])

  endChat(office, office.chat.live.get('omar')!, 'visitorendchat', {}, { isGone: true })
  clock.pass(DAY)
  write(desk, 'lin', 'is it still there?')
  changeCustomer(office, agent(mia.id), { visitorid: 'omar', fields: { phone: '13800000000' } })
  // A customer who never came has a channel, and no way on which they came.
  addVisitor(desk, 'ann')
  changeCustomer(office, agent(mia.id), { visitorid: 'ann', fields: { phone: '13900000000' } })
  // Omar left without an answer, so the second day now has one missed. Lin counts from the day she
  // wrote, not from when she was written to. Both leads fall on the third day, when the phone
  // numbers were entered, although Omar had come on the first.
  expect(trend()).toEqual([
    [1, 0, 0, 0],
    [0, 1, 1, 0],
    [1, 1, 0, 2],
  ])
  endChat(office, office.chat.live.get('lin')!, 'visitorendchat', {})
  expect(await past()).toEqual(['lin', 'omar'])
  expect(countChatsBy(office.store, 'channel', ['leads'], days)).toEqual([
    { accessway: accessway.web, leads: 2 },
  ])
  // Omar came by way 0. Ann's empty way keeps a row of its own, so the leads still add up to the 2
  // of the channel.
  expect(countChatsBy(office.store, 'way', ['leads'], { ...days, channels: [accessway.web] })).toEqual([
    { way: 0, leads: 1 },
    { way: '', leads: 1 },
  ])
})

it('counts a conversation for the first agent and the AI employee before them, a handover for both and a rating for who was rated', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { office } = desk
  const [mia, leo] = [desk.as('mia').id, desk.as('leo').id]
  addVisitor(desk, 'omar')
  const session = beginVisit(office, 'omar')
  assignRobot(office, session, 7)
  write(desk, 'omar', 'hi')
  say(office, session, robot(7), greeting)
  transfer(office, session, robot(7), agent(mia))
  transfer(office, session, agent(mia), agent(leo))
  say(office, session, agent(leo), greeting)
  // Comes after the second handover, so it is Leo who is rated, though Mia was the first agent.
  visitorRates(office, 'omar', { score: 1, tags: [], remark: '' }, 'r1')

  const rows = (basis: Basis) =>
    countByAgent(office.store, ['chats', 'handedOut', 'handedIn', 'satisfied'], {
      ...days,
      basis,
      people: [],
    }).map((row) => [row.agentid, row.chats, row.handedOut, row.handedIn, row.satisfied])
  // Two handovers make two `handedOut` and two `handedIn`, and Mia in the middle has one of each.
  // The conversation counts for 7 and for Mia, but not for Leo, who only took it over.
  expect(rows('first')).toEqual([
    [7, 1, 1, 0, 0],
    [mia, 1, 1, 1, 0],
    [leo, 0, 0, 1, 1],
  ])
  expect(rows('part').map(([, chats, , , satisfied]) => [chats, satisfied])).toEqual([
    [1, 0],
    [1, 0],
    [1, 1],
  ])
  // With three taking part nobody was alone, and Leo's rating goes along with the conversation.
  expect(rows('alone').map(([, chats, , , satisfied]) => [chats, satisfied])).toEqual([
    [0, 0],
    [0, 0],
    [0, 0],
  ])
})

it('counts an answer for the first agent, and for the AI employee who had the visitor before them', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const { office } = desk
  const mia = agent(desk.as('mia').id)
  addVisitor(desk, 'omar')
  const session = beginVisit(office, 'omar')
  assignRobot(office, session, 7)
  write(desk, 'omar', 'hi')
  // The AI employee hands over without having said anything, so the one answer in this
  // conversation is Mia's.
  transfer(office, session, robot(7), mia)
  say(office, session, mia, greeting)

  const rows = countByAgent(office.store, ['valid'], { ...days, basis: 'first', people: [] })
  expect(rows).toEqual([
    { agentid: 7, valid: 1 },
    { agentid: mia.id, valid: 1 },
  ])
  // Both rows above show the same conversation, so rows of agents must not be added up to get the
  // total.
  expect(countChats(office.store, ['valid'], days)).toEqual({ valid: 1 })
})
