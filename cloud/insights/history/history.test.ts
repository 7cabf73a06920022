/*
 * Plays out conversations on a test desk with a clock of its own, then searches the history and
 * compares what comes back. Most tests start from `openCompany`, which leaves four visits behind:
 * one with an agent, rating and tags, one from WhatsApp, one without a word and one with a robot.
 * Their order, and the minutes passed between the steps, decide the expected spans and the order
 * of results. `found` boils a search down to visitor ids in one string, so an expectation checks
 * order as well as content. The last tests change data after the end, or make an entry fail.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { HistoryQuery } from '@/contract/history'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { assignRobot } from '@/cloud/conversations/chat/acts/assign'
import { visitorEnds, visitorLeaves, visitorRates } from '@/cloud/conversations/chat/visitorActions'
import { addTrack } from '@/cloud/visitor/arrival'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { tryAgain } from './enter'
import { find } from '@/cloud/testing/searchHistory'

const shop = 'https://shop.test'
const baidu = 'https://www.baidu.com/s?wd=%E6%B2%99%E5%8F%91'

/** Anna talks to Mia, Bruno to Omar, Dina to a robot, and Carl only looks. */
async function openCompany() {
  // The half second matters: a search with `timeend` at 10:00:00 must still find Anna, so an end
  // time covers its whole second.
  const desk = await startDesk({
    now: '2026-03-01T10:00:00.500',
    groups: ['sales', 'service'],
    agents: { mia: { groups: [0] }, omar: { groups: [1], rights: ['k1', 'k6', 'k23'] } },
  })
  const { office, clock } = desk
  await openWindows(desk)
  addDirectory(office, wordsIn('cn'), true)

  addVisitor(desk, 'anna', {
    nickname: 'Anna 王',
    country: '中国',
    province: '广东省',
    city: '深圳市',
    ip: '203.0.113.7',
    useragent: 'Mozilla/5.0 (Windows NT 10.0)',
  })
  const visit = beginVisit(office, 'anna', {
    pagerefer: baidu,
    pageurl: `${shop}/sofa`,
    pagetitle: 'Sofas',
    chatpage: `${shop}/grey`,
    searchkey: '沙发 灰色',
  })
  addTrack(office, visit, { url: `${shop}/sofa`, title: 'Sofas', referrer: baidu })
  // The tests expect Anna with Mia alone, so Omar's status changes before her first message;
  // before Bruno's, the two swap.
  await desk.as('omar').call('hostMain', 'changeStatus', 2, 1)
  write(desk, 'anna', '灰色的什么时候发货')
  // These two minutes become Anna's 120 seconds of waiting; with the three further down she stays
  // 300.
  clock.pass(2)
  // The markup is there to be left out: searching "tomorrow" must find Anna, searching "strong"
  // nobody.
  office.engines.translate = async () => '<strong>Tomorrow</strong>'
  const mia = desk.as('mia')
  await mia.call('hostChat', 'sendText', outgoing('anna', '明天就发', 'm1', { to_lang: 'en' }))
  write(desk, 'anna', 'Thanks')
  const { sessionid } = office.chat.live.get('anna')!
  // The session gets tag 2 and the customer tag 1, so that mixing up `stagids` and `tagids` would
  // show.
  await mia.call('hostChat', 'tagSession', { visitorid: 'anna', accessway: 100, sessionid, tagid: 2 })
  await mia.call('hostChat', 'tagCustomer', { visitorid: 'anna', sessionid, tagid: 1 })
  await mia.call('hostChat', 'setSessionSummary', {
    visitorid: 'anna',
    accessway: 100,
    summary: 'Wants it soon',
  })
  await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'anna', sessionid, fields: { qq: '12345' } })
  visitorEnds(office, 'anna')
  visitorRates(office, 'anna', { score: 1, tags: ['quick'], remark: 'nice' }, 'rating-1')
  clock.pass(3)
  visitorLeaves(office, 'anna')

  // A full day apart, so that a search for the first of March finds Anna alone.
  clock.pass(24 * 60)
  const whatsapp = { appid: 'wa', appname: 'WA' }
  bindAccount(office, 0, { ...whatsapp, kind: accessway.whatsapp })
  addVisitor(desk, 'bruno', { ...whatsapp, accessway: accessway.whatsapp, country: '美国' })
  await mia.call('hostMain', 'changeStatus', 2, 1)
  await desk.as('omar').call('hostMain', 'changeStatus', 1, 0)
  write(desk, 'bruno', 'Hello')
  visitorEnds(office, 'bruno')
  clock.pass(1)

  addVisitor(desk, 'carl', { useragent: 'Mozilla/5.0 (iPhone) Mobile' })
  // Carl never writes, so his visit counts as over only once he has left.
  beginVisit(office, 'carl', { pageurl: `${shop}/lamp` })
  clock.pass(1)
  visitorLeaves(office, 'carl')

  await desk.as('omar').call('hostMain', 'changeStatus', 2, 1)
  addVisitor(desk, 'dina')
  const dina = beginVisit(office, 'dina')
  assignRobot(office, dina, 1)
  write(desk, 'dina', 'Hello robot')
  visitorEnds(office, 'dina')
  return desk
}

type TestDesk = Awaited<ReturnType<typeof openCompany>>

/**
 * Ids in the order of the list, newest first; an empty string when nothing is found.
 */
const found = async (desk: TestDesk, name: 'mia' | 'omar', search: Partial<HistoryQuery> = {}) =>
  (await find(desk.as(name), search)).list.Item2.map(({ visitorid }) => visitorid).join(' ')

/**
 * Without a zone the texts are read as local time, like the start of the desk's clock.
 */
const dayOf = (date: string) => ({
  timebegin: new Date(`${date}T00:00:00`).getTime(),
  timeend: new Date(`${date}T23:59:59`).getTime(),
})

it('lists conversations and visits with all that is known of them', async () => {
  const desk = await openCompany()
  const { list, thirds } = await find(desk.as('mia'))
  expect(list.Item1).toBe(4)
  expect(list.Item2.map(({ visitorid }) => visitorid)).toEqual(['dina', 'carl', 'bruno', 'anna'])
  expect(thirds).toContainEqual({ kind: accessway.whatsapp, appid: 'wa', appname: 'WA' })
  const { id: mia } = desk.as('mia')
  // Anna came first and is therefore last. She wrote twice and was answered once, after 120
  // seconds; the conversation ended at that moment, so `chaspan` is 120 too, while `stayspan` runs
  // until she left.
  expect(list.Item2.at(-1)).toMatchObject({
    firstchatoid: mia,
    chatoperatorids: `|${mia}|`,
    accesstime: 120,
    responsetime: 120,
    chaspan: 120,
    stayspan: 300,
    vcount: 2,
    ocount: 1,
    tagids: '1',
    stagids: '2',
    ssum: 'Wants it soon',
    score: 1,
    scoretags: 'quick',
    scoreremark: 'nice',
    clueinfo: JSON.stringify([{ name: 'qq', title: '', value: '12345' }]),
    currentvisitpages: 1,
  })
  // An unrated row shows score 3, whereas the filter finds the same visit with '0'.
  expect(list.Item2[1]).toMatchObject({ sessiontype: 0, stayspan: 60, accesstime: null, score: 3 })
})

it('tells when the customer last wrote, from which platforms count the time to answer', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  await openWindows(desk)
  addVisitor(desk, 'omar', { accessway: accessway.whatsapp })
  const { createtime } = write(desk, 'omar', 'hello')
  desk.clock.pass(5)
  await mia.call('hostChat', 'sendText', outgoing('omar', 'hi'))
  visitorEnds(desk.office, 'omar')
  // The answer five minutes later must not move `lastmsgtime`: it stays at the customer's own
  // message.
  expect((await find(mia)).list.Item2).toMatchObject([{ lastmsgtime: createtime }])
})

// `area` is country, province and city by position, so ',深圳,' asks for a province and finds
// nobody, and a full-width comma separates alternatives. Of several tags one is enough. Quotes and
// OR in a searched text are plain characters, not search syntax.
it('finds conversations by each condition, alone and together', async () => {
  const desk = await openCompany()
  const [mia, omar] = [desk.as('mia').id, desk.as('omar').id]
  // Span and count types: 1 is a range with both ends included (Carl's 60 lies in 10 to 60) and
  // may lack its upper end; 2 is more than the start and ignores the end, so 60 and 1 find Anna's
  // 300 but not Carl's 60; 3 is less than the start. Nobody has a response time below 100, as
  // conversations without an answer do not count as quick ones.
  const cases: [visitors: string, search: Partial<HistoryQuery>][] = [
    ['anna', { visitorid: 'anna' }],
    ['anna', { visitorname: 'ANNA' }],
    ['anna', { visitorname: '王' }],
    ['anna', dayOf('2026-03-01')],
    ['anna', { timeend: new Date('2026-03-01T10:00:00').getTime() }],
    ['anna', { firstchatoid: mia }],
    ['bruno', { firstchatgid: '2' }],
    ['dina', { firstchatrid: 0 }],
    ['bruno', { chatoperatorids: String(omar) }],
    ['', { chatoperatorids: '2' }],
    ['dina', { chatoperatorids: undefined, chatrobotids: '1' }],
    ['bruno', { accessway: '113', appid: 'wa' }],
    ['carl', { chatdevice: 2 }],
    ['anna', { area: ',广东，浙江,' }],
    ['anna', { area: 'China,,' }],
    ['', { area: ',深圳,' }],
    ['anna', { score: ['1', '2'] }],
    ['dina carl bruno', { score: ['0'] }],
    ['anna', { clued: '1' }],
    ['anna', { stayspan_type: '2', startstayspan: '60', endstayspan: '1' }],
    ['carl', { stayspan_type: 1, startstayspan: '10', endstayspan: '60' }],
    ['anna', { responsetime_type: '1', startresponsetime: '100' }],
    ['', { responsetime_type: '3', startresponsetime: '100' }],
    ['anna', { refertype: ['2', '3'] }],
    ['anna', { pagerefer: 'baidu.com' }],
    ['anna', { pageurl: 'sofas' }],
    ['anna', { chatpage: '/grey' }],
    ['anna', { searchkey: '灰色', searchkeymodel: 0 }],
    ['', { searchkey: '灰色', searchkeymodel: '2' }],
    ['anna', { searchkey: '沙发 灰色', searchkeymodel: '2' }],
    ['anna', { ip: '203.0.113.7' }],
    ['anna', { chatcontent: '发货' }],
    ['anna', { chatcontent: 'tomorrow' }],
    ['anna', { chatcontent: '明天' }],
    ['', { chatcontent: 'strong' }],
    ['', { chatcontent: 'say "no" OR' }],
    ['carl', { sessiontype: ['0'] }],
    ['anna', { tagids: '1,2' }],
    ['anna', { stagids: '2' }],
    ['', { stagids: '1' }],
    ['anna', { ssum: 'soon' }],
    ['anna', { v_type: '2', v_start_count: '1' }],
    ['carl', { v_type: '3', v_start_count: '1' }],
    ['anna', { o_type: '1', o_start_count: '1', o_end_count: '3' }],
    [
      'anna',
      {
        accessway: '100',
        tagids: '1',
        area: ',,深圳',
        chatcontent: '灰色',
        ssum: 'wants',
        score: [1],
      },
    ],
  ]
  // The search stands on both sides only so that a failure shows which case it was.
  for (const [visitors, search] of cases)
    expect([await found(desk, 'mia', search), search]).toEqual([visitors, search])
})

it('shows others only what they took part in, without the right to read all', async () => {
  const desk = await openCompany()
  // Omar is given none of k5, k9 and k24, so Dina's talk with the robot stays hidden from him as
  // well as Anna's with Mia.
  expect(await found(desk, 'omar')).toBe('bruno')
  expect(await found(desk, 'omar', { chatcontent: '发货' })).toBe('')
})

it('gives the last page for one past the end, and refuses what makes no sense', async () => {
  const desk = await openCompany()
  // Four rows in threes make two pages: asking for page 9 gives page 2 with the fourth row, and
  // the total stays 4.
  const last = await find(desk.as('mia'), {}, 9, 3)
  expect(last).toMatchObject({ page: 2, list: { Item1: 4, Item2: [{ visitorid: 'anna' }] } })
  // In turn: an end before its begin, a range of type 1 turned round, an unknown type and a
  // negative count.
  const senseless: Partial<HistoryQuery>[] = [
    { timebegin: 2_000, timeend: 1_000 },
    { stayspan_type: 1, startstayspan: 9, endstayspan: 3 },
    { v_type: 7 },
    { o_type: 2, o_start_count: -5 },
  ]
  for (const search of senseless) {
    await expect(find(desk.as('mia'), search)).rejects.toMatchObject({ message: 'param_error' })
  }
})

it('follows what changes after the end', async () => {
  const desk = await openCompany()
  const { sessionid } = (await find(desk.as('mia'), { visitorid: 'bruno' })).list.Item2[0]!
  const customer = { visitorid: 'bruno', sessionid }
  await desk.as('mia').call('hostHistory', 'saveCRMInfo', { ...customer, fields: { name: 'Bruno Rossi' } })
  await desk.as('mia').call('hostHistory', 'tagCustomer', { ...customer, tagid: 2 })
  expect(await found(desk, 'mia', { visitorname: 'Rossi', tagids: '2' })).toBe('bruno')
  await desk.as('omar').call('hostMain', 'changeStatus', 1, 0)
  // Carl's silent visit becomes a conversation under way, which is not over, so its entry has to
  // go.
  write(desk, 'carl', 'Back again')
  expect(await found(desk, 'mia', { visitorid: 'carl' })).toBe('')
})

it('leaves out a conversation that cannot be entered, until the next start', async () => {
  const log: string[] = []
  const desk = await startDesk({ log: { error: (message) => void log.push(message) } })
  const { store, chat } = desk.office
  // Refuses the row of this one visitor, so that entering fails for him while Ana's conversation
  // goes through.
  const odd = `CREATE TEMP TRIGGER odd BEFORE INSERT ON main.history WHEN NEW.visitorid = 'omar'
    BEGIN SELECT RAISE(ABORT, 'odd'); END`
  store.statement(odd).run()
  for (const visitorid of ['omar', 'ana']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hello')
    visitorEnds(desk.office, visitorid)
    desk.clock.pass(1)
  }
  expect(await found(desk, 'mia')).toBe('ana')
  // One line only: what has failed is set aside, not tried and logged again with each round.
  expect(log).toEqual([`history of ${chat.live.get('omar')!.sessionid}`])
  store.statement('DROP TRIGGER odd').run()
  tryAgain(desk.office)
  // Omar is entered last but stands behind Ana, as the order follows the begin of the visit, not
  // the time of entering.
  expect(await found(desk, 'mia')).toBe('ana omar')
})
