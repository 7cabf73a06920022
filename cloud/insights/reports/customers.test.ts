/*
 * Plays one prepared day, adds tags or an account to it, and then asks for the customer reports
 * through the desk as Mia. Answers, query and counting are thus checked together, against the few
 * known people of that day. The tests play their own day, so what one adds is not counted in
 * another.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { tagSession } from '@/cloud/conversations/chat/acts/tag'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { tagVisitor } from '@/cloud/crm/customers/tags'
import type { Store } from '@/cloud/ground/store/store'
import { day, playDay } from '@/cloud/testing/countedDay'

function addTags(store: Store, of: 'session' | 'customer', names: string[]): number[] {
  // The group comes first, because the tags need its id as their `pid`.
  const { id: pid } = store.run(store.query.insertInto(`${of}_tag_groups`).values({ name: 'g', seq: 1 }))
  return names.map(
    (name) => store.run(store.query.insertInto(`${of}_tags`).values({ pid, name, op: '#FEF1D3', seq: 1 })).id,
  )
}

const period = { timebegin: day.begin, timeend: day.end - 1_000 }

it('counts what conversations were tagged with, only the chosen tags where some are chosen', async () => {
  const { desk, store, mia } = await playDay()
  const [sofas, lamps, unused] = addTags(store, 'session', ['sofas', 'lamps', 'unused'])
  const sessions = store
    .statement('SELECT sessionid, visitorid FROM sessions WHERE visitorid IN (?, ?) ORDER BY createtime')
    .all('omar', 'anna') as { sessionid: string; visitorid: string }[]
  // The tags below are given by place, so this pins that the first conversation is one of Omar's
  // two.
  expect(sessions.map(({ visitorid }) => visitorid)).toEqual(['omar', 'omar', 'anna'])
  // A conversation counts in the row of each tag it carries: all 3 get `sofas`, and the first gets
  // `lamps` as well.
  for (const session of sessions) tagSession(desk.office, session, agent(mia), sofas!)
  tagSession(desk.office, sessions[0]!, agent(mia), lamps!)

  const ask = (search = {}) =>
    desk.as('mia').call('hostStatistic', 'getChatTagStatistic', { ...period, search })
  const rowsOf = async (search = {}) =>
    (await ask(search)).list.map((row) => [
      row.tagname,
      row.sumchatcount,
      row.chatnum,
      row.validchatcount,
      row.omissionchatcount,
      row.vcount,
      row.ocount,
    ])
  const lampRow = ['lamps', 1, 1, 1, 0, 2, 2]
  // Of the 3 with `sofas`, 2 are valid and 1 was missed. `unused` has no row, since a tag without
  // conversations is dropped.
  expect(await rowsOf()).toEqual([['sofas', 3, 3, 2, 1, 4, 3], lampRow])
  // The conversation with `lamps` also carries `sofas`, which must not show up when it was not
  // chosen.
  expect(await rowsOf({ stagids: [String(lamps), String(unused)] })).toEqual([lampRow])
})

it('tells new people from known ones, day by day and by account, whoever unbound it', async () => {
  const { desk } = await playDay()
  // Nobody wrote through this account, so it belongs in `thirds` but gets no row in `list2`.
  bindAccount(desk.office, 0, { kind: accessway.telegram, appid: 'tg', appname: 'Far away' })
  const ask = (search = {}) => desk.as('mia').call('hostStatistic', 'getCustomerData', { ...period, search })
  const { list, list2, thirds } = await ask()
  const people = { chatnum: 3, newvisitor: 2, newcustomer: 1, oldvisitor: 0, oldcustomer: 0 }
  expect(list).toEqual([{ time: '03-02', ...people }])
  // The web comes first with 2 people against 1, and both rows together give the 3 of the day.
  expect(list2).toMatchObject([
    { accessway: accessway.web, chatnum: 2, newvisitor: 1, newcustomer: 1 },
    { accessway: accessway.line, appname: 'Shop', chatnum: 1, newvisitor: 1, newcustomer: 0 },
  ])
  expect(list2.every(({ appname }) => appname)).toBe(true)
  expect(thirds).toContainEqual({ kind: accessway.telegram, appid: 'tg', appname: 'Far away' })
  expect((await ask({ appid: ['line-1'] })).list2).toMatchObject([{ appname: 'Shop' }])
})

it('counts how often customers were tagged, also when the tag was taken off again', async () => {
  const { desk, store, mia } = await playDay()
  const [vip, rare] = addTags(store, 'customer', ['vip', 'rare'])
  for (const visitorid of ['omar', 'anna']) tagVisitor(desk.office, visitorid, agent(mia), vip!)
  // Taking the tag off does not lower the count: `vip` stays at 2 uses, though only Anna still
  // carries it.
  tagVisitor(desk.office, 'omar', agent(mia), vip!, false)
  tagVisitor(desk.office, 'cleo', agent(mia), rare!)
  expect(await desk.as('mia').call('hostStatistic', 'getCustomerTags', period)).toMatchObject({
    list: [
      { tagname: 'vip', background: '#FEF1D3', tags_num: 2 },
      { tagname: 'rare', tags_num: 1 },
    ],
  })
})
