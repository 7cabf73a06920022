/*
 * Runs left messages through whole desks: visitors write, agents call the same operations as their
 * windows do, and the tests look at the answers, the pushes and now and then the tables. Routing
 * is fixed so that visitors find nobody even with agents at their desks. What is stored and what
 * reaches the visitor are read separately, since notes and failed answers are stored without
 * arriving. Time passes only where a test moves the clock or lets minutes go by, so the order of
 * the steps within a test matters.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { LeaveSession } from '@/contract/leaveMessages'
import { extraOf, forVisitor, withExtra } from '@/cloud/conversations/chat/messages/forVisitor'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'

type Desk = Awaited<ReturnType<typeof startDesk>>

/** Visitors find nobody: what they write is left. */
async function startOffice(plan: Parameters<typeof startDesk>[0] = {}) {
  // This rule sends everybody to leaveMessage, so the windows opened next don't get the
  // conversation handed to them.
  const desk = await startDesk({ ...plan, area: { routing: { rules: () => ({ to: 'leaveMessage' }) } } })
  await openWindows(desk)
  return desk
}

/** Somebody on a platform leaves a message; gives its conversation. */
function leave(
  desk: Desk,
  visitorid: string,
  text = 'Is it back?',
  channel: number = accessway.line,
): string {
  // A visitor is added once only, so the channel counts at the first call; later calls write on as
  // the same visitor.
  const known = desk.office.store.statement('SELECT 1 FROM visitors WHERE visitorid = ?').get(visitorid)
  if (!known) addVisitor(desk, visitorid, { accessway: channel })
  write(desk, visitorid, text)
  return desk.office.chat.live.get(visitorid)!.sessionid
}

/**
 * The search is spread in after the order, so newest first holds unless a test asks otherwise.
 */
const list = async (desk: Desk, name: string, search: object = {}) => {
  const query = { page: 1, size: 20, search: { order: '1' as const, ...search } }
  return (await desk.as(name).call('hostLeave', 'leaveGetLeaveMsg', query)).sessions
}
const entries = async (desk: Desk, name: string, sessionid: string) =>
  (await desk.as(name).call('hostLeave', 'leaveGetLeaveMessage', { sessionid })).messages

/**
 * The visitorid stays omar even where a test answers somebody else: sessionid tells whose message
 * is meant. The extra is JSON within JSON, so it has to be turned into text before the content is.
 * With islocal 1 the reply is a note that stays among the agents.
 */
const reply = (sessionid: string, text: string, islocal: 0 | 1 = 0) => ({
  sessionid,
  visitorid: 'omar',
  accessway: accessway.line,
  islocal,
  contenttype: 0 as const,
  content: JSON.stringify({ content: text, extra: JSON.stringify({ replytype: islocal }) }),
})

const wordsOf = ({ content }: { content: string }) => (JSON.parse(content) as { content: string }).content

/** What agents have said in the conversation. */
const said = ({ office }: Desk, visitorid = 'omar') => {
  // The conversation is looked up in the table and not among the live ones, so this works for
  // visitors who have none live.
  const current = office.store.statement('SELECT sessionid FROM visitors WHERE visitorid = ?').pluck()
  return messagesOf(office, current.get(visitorid) as string).filter(({ msgtype }) => msgtype === 3)
}

/** What the visitor has got of it. */
const received = (desk: Desk, visitorid?: string) =>
  said(desk, visitorid)
    .flatMap((message) => forVisitor(message) ?? [])
    .map(wordsOf)

it('keeps what a visitor leaves until it is answered, noted, settled and opened again, in every window', async () => {
  const desk = await startOffice({ agents: ['mia', 'lena'] })
  const sessionid = leave(desk, 'omar', 'Is the walnut shelf back?')
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  // The message was put into mia's hands, so her count goes up, while lena can find it in the list
  // too.
  expect(mia.last('JSMain.noticeUpdate')).toEqual([{ lmcount: 1 }])
  expect(await list(desk, 'lena')).toMatchObject([
    { sessionid, nickname: 'omar', lastmsg: 'Is the walnut shelf back?', status: 0, operatorid: mia.id },
  ])

  // lena answers what waits for mia: first words for the visitor, then a note. Both are stored,
  // only the first is received.
  await lena.call('hostLeave', 'leaveFastreplySend', reply(sessionid, 'From Monday on'))
  await lena.call('hostLeave', 'leaveFastreplySend', reply(sessionid, 'A regular', 1))
  expect(received(desk)).toEqual(['From Monday on'])
  expect(said(desk).map(wordsOf)).toEqual(['From Monday on', 'A regular'])
  expect(mia.last('JSLeave.appendLeaveMessage')).toMatchObject([{ sessionid, operatorid: lena.id, state: 1 }])

  // Settling gives back the entry that it adds. The second attempt further down has to return this
  // very entry instead of adding another.
  const line = await lena.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 1, sessionid, status: 2 })
  expect(line).toMatchObject({ msgtype: 5, operatorid: lena.id })
  expect(mia.last('JSLeave.updateSession')).toMatchObject([{ sessionid, status: 2 }])
  // Nothing waits any more once it is settled, although it was lena and not mia who did it.
  expect(mia.last('JSMain.noticeUpdate')).toEqual([{ lmcount: 0 }])
  // Two at once: the second finds it done.
  expect(await mia.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 1, sessionid, status: 2 })).toEqual(line)

  // Thanks for the answer open nothing again.
  leave(desk, 'omar', 'Great, thanks!')
  // This is a real question, so status goes from 2 back to 0 and the message waits for mia again.
  leave(desk, 'omar', 'And in oak?')
  expect(await list(desk, 'mia', { status: 0, oids: String(mia.id) })).toMatchObject([
    { lastmsg: 'And in oak?' },
  ])
  // In order: the question (1), the answer and the note (2, 2), the settling (5), the opening
  // again (4) and the new question (1). The thanks are missing, as keepUnserved drops what
  // isLastWord takes for the end of a talk.
  expect((await entries(desk, 'mia', sessionid)).map(({ msgtype }) => msgtype)).toEqual([1, 2, 2, 5, 4, 1])
})

// Thanks end a talk only where there was one before: the same kind of words is dropped for omar
// and kept for ann.
it('keeps no thanks that come weeks after a message, but a first word of all, whatever it says', async () => {
  const desk = await startOffice()
  for (const [visitorid, text] of [
    ['omar', 'Is it back?'],
    ['ann', 'Thanks'],
  ] as const)
    leave(desk, visitorid, text)
  // Minutes are passed, so this makes fourteen days of 1440 minutes each, one day at a time.
  for (let day = 0; day < 14; day++) await desk.pass(24 * 60)
  leave(desk, 'omar', 'Solved, thanks')
  const left = 'SELECT visitorid FROM leave_entries e JOIN leave_messages m ON m.id = e.leaveid ORDER BY e.id'
  // One row for each entry, in the order of writing: omar's question and ann's first word. omar's
  // late thanks would show as a third row.
  expect(desk.office.store.statement(left).pluck().all()).toEqual(['omar', 'ann'])
  const told = 'SELECT count(*) FROM messages WHERE visitorid = ? AND msgtype = 17'
  expect(desk.office.store.statement(told).pluck().get('omar')).toBe(1)
})

it('answers in the language of the visitor', async () => {
  const desk = await startOffice({ agents: ['mia'] })
  const sessionid = leave(desk, 'omar')
  desk.office.engines.translate = async (text, _from, to) => `${text} (${to})`
  const answer = reply(sessionid, '周一到货')
  // The language to answer in travels in the extra of the content, beside replytype.
  const content = withExtra(answer.content, { replytype: 0, to_lang: 'en' })
  await desk.as('mia').call('hostLeave', 'leaveFastreplySend', { ...answer, content })
  expect(received(desk)).toEqual(['周一到货 (en)'])
})

it('hands messages to the owner, the last agent, the chosen agents by turns, and never to who may not open them', async () => {
  // ravi's only right doesn't open left messages, which makes him the one to be passed over
  // although he is chosen.
  const agents = { mia: {}, lena: {}, noor: {}, ravi: { rights: ['k5'] } }
  const desk = await startOffice({ agents })
  const { store } = desk.office
  const id = (name: string) => desk.as(name).id
  // mia reads the list for all of them, as she may see messages that are in the hands of others.
  const whose = async (visitorid: string) => {
    const sessionid = leave(desk, visitorid)
    return (await list(desk, 'mia')).find((left) => left.sessionid === sessionid)!.operatorid
  }
  // ravi comes first and noor stands there twice, to show that neither upsets the turns.
  saveSetting(
    store,
    'lmallot',
    ['ravi', 'noor', 'noor', 'lena'].map((name, gid) => ({ gid, oid: id(name) })),
  )
  // Without ravi and the repetition noor and lena remain, so three visitors go to noor, lena and
  // noor again. If noor counted twice, b would be hers as well.
  expect([await whose('a'), await whose('b'), await whose('c')]).toEqual([id('noor'), id('lena'), id('noor')])

  // mia isn't among the chosen agents, so only owning the customer can bring her this message.
  addVisitor(desk, 'owned', { accessway: accessway.line })
  store
    .statement('INSERT INTO customers (visitorid, owneroid, createtime) VALUES (?, ?, 0)')
    .run('owned', id('mia'))
  expect(await whose('owned')).toBe(id('mia'))
  // Who has settled it by phone goes on with it.
  const sids = [leave(desk, 'owned')]
  // Settling ties the message to mia. The owner is changed to lena right after, so that the two
  // rules point to different agents.
  await desk.as('mia').call('hostLeave', 'batchUpdateStatus', { sids, status: 2 })
  store.statement('UPDATE customers SET owneroid = ?').run(id('lena'))
  // The first call opens the settled message again, the second adds to the one that is open by
  // then; neither goes over to the new owner.
  expect([await whose('owned'), await whose('owned')]).toEqual([id('mia'), id('mia')])

  const served = leave(desk, 'served')
  // The last agent is written straight into the table, so the live conversation is dropped next;
  // otherwise it would go on with what it held before.
  store.statement('UPDATE sessions SET lastchatoid = ? WHERE sessionid = ?').run(id('mia'), served)
  desk.office.chat.live.drop(desk.office.chat.live.get('served')!)
  expect(await whose('served')).toBe(id('mia'))

  // Nobody waits for who has left the company.
  await desk.as('mia').call('hostOperators', 'oprsDelOperator', { id: id('noor') })
  // noor had messages from the turns above, so this shows that those were given to others when she
  // was deleted.
  expect((await list(desk, 'mia')).map(({ operatorid }) => operatorid)).not.toContain(id('noor'))
})

it('shows agents who may not manage all of them only what concerns them', async () => {
  // boss keeps the rights of the default role. mia and lena both may open left messages, but not
  // all of them.
  const desk = await startOffice({
    agents: { boss: {}, mia: { rights: ['k21', 'k6'] }, lena: { rights: ['k21'] } },
  })
  // With mia as the only chosen agent the message concerns her and not lena.
  saveSetting(desk.office.store, 'lmallot', [{ gid: 1, oid: desk.as('mia').id }])
  const sessionid = leave(desk, 'omar')
  // boss finds it by the right to see all, mia because it is in her hands. lena gets an empty list
  // and no error.
  expect([await list(desk, 'boss'), await list(desk, 'mia'), await list(desk, 'lena')]).toMatchObject([
    [{}],
    [{}],
    [],
  ])
  // Pushes keep to the same limit as lists do.
  expect(desk.as('lena').last('JSLeave.updateSession')).toBeUndefined()
  const refused = { code: 1013 }
  const { call } = desk.as('lena')
  await expect(call('hostLeave', 'leaveGetLeaveMessage', { sessionid })).rejects.toMatchObject(refused)
  await expect(call('hostLeave', 'leaveFastreplySend', reply(sessionid, 'hi'))).rejects.toMatchObject(refused)
  // What is known of the visitor follows the left message: closed to lena, open to mia.
  await expect(call('hostMain', 'loadCRMInfo', 'omar')).rejects.toMatchObject(refused)
  await expect(desk.as('mia').call('hostMain', 'loadCRMInfo', 'omar')).resolves.toMatchObject({
    name: 'omar',
  })
  const batch = { sids: [sessionid], status: 2 as const }
  // A batch leaves out what the agent may not touch instead of failing as a whole, so lena gets an
  // empty result where single calls are refused.
  expect((await call('hostLeave', 'batchUpdateStatus', batch)).data).toEqual([])
  expect((await desk.as('mia').call('hostLeave', 'batchUpdateStatus', batch)).data).toEqual([
    { sessionid, status: 2 },
  ])
})

// Changing a role has to move open messages at once, without a new word from the visitor.
it('passes on what waits for an agent whose role no longer opens left messages', async () => {
  const desk = await startOffice({ agents: { boss: {}, mia: { rights: ['k21'] } } })
  const [boss, mia] = [desk.as('boss'), desk.as('mia')]
  saveSetting(desk.office.store, 'lmallot', [{ gid: 1, oid: mia.id }])
  leave(desk, 'omar')
  expect(mia.last('JSMain.noticeUpdate')).toEqual([{ lmcount: 1 }])
  // The role is found through the agent, since the test knows only the rights that it was made
  // with.
  const own = desk.office.store.statement('SELECT roleid FROM agents WHERE id = ?').pluck().get(mia.id)
  await boss.call('hostRoles', 'roleUpdateRole', { id: own as number, permission: 'k1' })
  expect(await list(desk, 'boss')).toMatchObject([{ operatorid: boss.id }])
  // The same push carries other news too, so the last one that has lmcount is looked for instead
  // of simply the last one.
  const badge = ({ pushes }: typeof mia) =>
    pushes.findLast(([name, news]) => name === 'JSMain.noticeUpdate' && 'lmcount' in (news as object))?.[1]
  // The count moves along with the message: mia drops from 1 to 0 and boss rises from 0 to 1.
  expect([mia, boss].map(badge)).toEqual([{ lmcount: 0 }, { lmcount: 1 }])

  // What was settled stays with whoever did it, until the visitor adds to it.
  const sessionid = leave(desk, 'ann')
  // The tables are set by hand to a state in which ann's message belongs to mia, who can't open it
  // any more. It is the second one left, hence leaveid 2.
  desk.office.store
    .statement('UPDATE leave_messages SET operatorid = ? WHERE visitorid = ?')
    .run(mia.id, 'ann')
  desk.office.store.statement('UPDATE leave_agents SET agentid = ? WHERE leaveid = 2').run(mia.id)
  await boss.call('hostLeave', 'batchUpdateStatus', { sids: [sessionid], status: 2 })
  // This also takes omar's message out of what boss handles, which is why the count ends at 1
  // although both messages name boss as operator.
  desk.office.store.statement('UPDATE leave_agents SET handles = 0 WHERE agentid = ?').run(boss.id)
  // Writing again opens the settled message, and leave then calls keepInHands, which finds boss in
  // place of mia.
  leave(desk, 'ann', 'And in blue?')
  expect(badge(boss)).toEqual({ lmcount: 1 })
  expect((await list(desk, 'boss')).map(({ operatorid }) => operatorid)).toEqual([boss.id, boss.id])
})

// Settling by leo gives the message a second pair of hands beside mia's. When mia is deleted it
// must not stay with her, and when leo follows, it has to reach boss, who was never chosen for it.
it('passes on what was in the hands of several who have left the company one after the other', async () => {
  const desk = await startOffice({ agents: { boss: {}, mia: {}, leo: {} } })
  const [boss, mia, leo] = [desk.as('boss'), desk.as('mia'), desk.as('leo')]
  saveSetting(desk.office.store, 'lmallot', [{ gid: 1, oid: mia.id }])
  const sessionid = leave(desk, 'omar')
  await leo.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 0, sessionid, status: 2 })
  await boss.call('hostOperators', 'oprsDelOperator', { id: mia.id })
  // The message is settled until here; these words open it again, so that something waits when leo
  // is deleted.
  leave(desk, 'omar', 'And in blue?')
  await boss.call('hostOperators', 'oprsDelOperator', { id: leo.id })
  expect(await list(desk, 'boss')).toMatchObject([{ operatorid: boss.id }])
})

it('goes back to the visitor’s own name when the customer is deleted', async () => {
  const desk = await startOffice()
  leave(desk, 'omar')
  const mia = desk.as('mia')
  const named = { visitorid: 'omar', sessionid: '', fields: { name: 'Omar K.' } }
  await mia.call('hostLeave', 'leaveSaveCustormer', named)
  // The new name is pushed shortly after the call has returned, so the test lets waiting work run
  // first.
  await Promise.resolve()
  expect(mia.last('JSLeave.updateSession')).toMatchObject([{ nickname: 'Omar K.' }])
  const { id } = desk.office.store.statement('SELECT id FROM customers').get() as { id: number }
  // This operation takes its ids as the text of a JSON array, which the cast gets past the
  // declared type.
  await mia.call('hostCustormer', 'crmDel', { ids: `[${id}]` as never })
  await Promise.resolve()
  expect(mia.last('JSLeave.updateSession')).toMatchObject([{ nickname: 'omar' }])
})

it('finds messages by status, agents, channel and days', async () => {
  const desk = await startOffice({
    agents: { mia: { groups: [0] }, lena: { groups: [1] } },
    groups: ['a', 'b'],
  })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  // The two messages stand at the edges of their days, the first second and the last one, where a
  // wrong bound would show.
  desk.clock.time = new Date('2026-03-02T00:00:00')
  leave(desk, 'first')
  desk.clock.time = new Date('2026-03-03T23:59:59')
  const second = leave(desk, 'second', 'hello', accessway.telegram)
  // A note makes mia one who has replied to the second message, and settling puts it into lena's
  // hands. That is why oid finds it for mia, while oids finds only the first one for her.
  await mia.call('hostLeave', 'leaveFastreplySend', reply(second, 'note', 1))
  await lena.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 2, sessionid: second, status: 3 })
  const { id: group } = desk.office.store.statement("SELECT id FROM agent_groups WHERE name = 'b'").get() as {
    id: number
  }

  // Days are given as midnight in UTC, whereas the clock above is set in local time.
  const day = (date: string) => Date.parse(`${date}T00:00:00Z`)
  const cases: [search: object, found: string[]][] = [
    [{}, ['second', 'first']],
    [{ order: '0' }, ['first', 'second']],
    [{ status: '0,1' }, ['first']],
    [{ status: '3', oids: '', gids: '', accessway: '' }, ['second']],
    [{ oids: String(mia.id) }, ['first']],
    [{ oids: `${mia.id},${lena.id}` }, ['second', 'first']],
    [{ oid: mia.id }, ['second']],
    [{ gids: String(group) }, ['second']],
    [{ gids: String(group), oids: String(mia.id) }, ['first']],
    [{ accessway: `${accessway.telegram},${accessway.web}` }, ['second']],
    [{ timebegin: day('2026-03-02'), timeend: day('2026-03-02') }, ['first']],
    [{ timebegin: day('2026-03-03'), timeend: day('2026-03-03') }, ['second']],
  ]
  // The search is passed along as the message of the check, so a failure names the case.
  for (const [search, found] of cases) {
    const names = (await list(desk, 'mia', search)).map(({ nickname }: LeaveSession) => nickname)
    expect(names, JSON.stringify(search)).toEqual(found)
  }
})

it('goes on behind the last one shown, whatever has left the list meanwhile', async () => {
  const desk = await startOffice()
  const mia = desk.as('mia')
  // No time is passed between the five, so where their times are equal the id has to keep them in
  // order.
  for (const name of ['a', 'b', 'c', 'd', 'e']) leave(desk, name)
  const page = async (shown: LeaveSession[] = []) => {
    const { createtime, id } = shown.at(-1) ?? {}
    // The first page has nothing shown before it, so it is asked for by number; each further one
    // starts behind the last line shown.
    const after = createtime === undefined ? undefined : { createtime, id: id! }
    const search = { order: '0' as const, status: '0' }
    const query = { page: after ? 2 : 1, size: 2, after, search }
    return mia.call('hostLeave', 'leaveGetLeaveMsg', query)
  }
  const first = await page()
  // Settling takes a and b off the list of open ones. Counted by pages, c, d and e would remain
  // and the second page would skip two of them and show only e; going on behind b gives c and d.
  for (const { sessionid } of first.sessions)
    await mia.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 1, sessionid, status: 2 })
  const second = await page(first.sessions)
  const third = await page(second.sessions)
  const pages = [first, second, third].map(({ sessions, more }) => [
    sessions.map(({ nickname }) => nickname),
    more,
  ])
  // The second page still announces more because e was found as one beyond its two; the last page
  // finds one and ends.
  expect(pages).toEqual([
    [['a', 'b'], true],
    [['c', 'd'], true],
    [['e'], false],
  ])
})

it('takes what agents answer in the conversation for an answer, without what they recall', async () => {
  const desk = await startOffice({ agents: ['mia', 'lena'] })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  // Recalling has to be allowed for undoMsg further down.
  saveSetting(desk.office.store, 'cmundo', { enable: 1, timespan: 2 })
  const sessionid = leave(desk, 'ann', 'hi', accessway.web)
  const settled = leave(desk, 'omar')
  await mia.call('hostLeave', 'leaveUpdateLeaveMsg', { id: 2, sessionid: settled, status: 2 })

  const sale = JSON.stringify({ contenttype: 0, content: 'Sale!' })
  // Forwarded words are kept among the entries, but the message still counts as unanswered: it is
  // found with status 0 right after.
  await lena.call('hostChat', 'forwardMsg', { content: sale, vids: ['ann'], note: '' })
  expect(await list(desk, 'mia', { status: '0' })).toMatchObject([{ sessionid }])
  await lena.call('hostChat', 'sendText', outgoing('ann', 'From Monday on'))
  // The id wrong is given so that this one can be recalled later.
  await lena.call('hostChat', 'sendText', outgoing('ann', 'For friends', 'wrong'))
  await lena.call('hostChat', 'sendText', outgoing('ann', 'A regular', 'note', { replytype: 1 }))
  // omar's message is settled already, so what is said to him now must not be added to it.
  await lena.call('hostChat', 'sendText', outgoing('omar', 'Anything else?'))
  // Of all that lena sends, the direct answers move the status from 0 to 1.
  expect(mia.last('JSLeave.updateSession')).toMatchObject([{ sessionid, status: 1 }])
  expect(await list(desk, 'lena', { oid: lena.id })).toMatchObject([{ sessionid }])

  await lena.call('hostChat', 'undoMsg', 'ann', 'wrong')
  const answers = (await entries(desk, 'mia', sessionid)).filter(({ msgtype }) => msgtype === 2)
  // Three answers went in and one was recalled. The note isn't among the entries at all, unlike
  // one sent from the left message itself.
  expect(answers.map(wordsOf)).toEqual(['Sale!', 'From Monday on'])
  expect(answers.at(-1)).toMatchObject({ operatorid: lena.id, state: 1 })
  // Only the question and its settling: the later words to omar left no trace here.
  expect((await entries(desk, 'mia', settled)).map(({ msgtype }) => msgtype)).toEqual([1, 5])
})

it('lets whoever has to handle a message answer it, without a part in the conversation', async () => {
  const desk = await startOffice({
    agents: { boss: {}, mia: { rights: ['k21'] }, lena: { rights: ['k21', 'k22'] } },
  })
  saveSetting(desk.office.store, 'lmallot', [{ gid: 1, oid: desk.as('mia').id }])
  const sessionid = leave(desk, 'omar')
  // By writing first boss takes part in the conversation, so mia has to get through by handling
  // the message alone.
  await desk.as('boss').call('hostChat', 'sendText', outgoing('omar', 'One moment'))
  // lena's call must not throw, as that would end the loop and the test; her words merely don't
  // arrive.
  for (const name of ['lena', 'mia'])
    await desk.as(name).call('hostLeave', 'leaveFastreplySend', reply(sessionid, `From ${name}`))
  expect(received(desk)).toEqual(['One moment', 'From mia'])
})

it('tells when the visit began beside when the visitor was heard last', async () => {
  const desk = await startOffice()
  const sessionid = leave(desk, 'omar')
  // The begin of the visit is noted before time passes, to compare with after the second message.
  const { createtime } = desk.office.chat.live.get('omar')!
  await desk.pass(60)
  leave(desk, 'omar', 'Hello?')
  const visit = await desk.as('mia').call('hostLeave', 'leaveGetSession', { sessionid })
  // 60 minutes are 60 × 60 × 1000 = 3,600,000 milliseconds: the begin stays as it was and only
  // heardtime moves on.
  expect(visit).toMatchObject({ createtime, heardtime: createtime + 3_600_000 })
})

// A refused answer doesn't make the call fail. It is kept as an entry with state 3, its extra
// holds the code of the reason, and the visitor receives nothing.
it('keeps an answer as failed that does not reach the visitor, and why', async () => {
  const desk = await startOffice({ agents: ['mia'] })
  const answer = async (visitorid: string, sessionid: string) => {
    await desk.as('mia').call('hostLeave', 'leaveFastreplySend', reply(sessionid, 'too late'))
    // The answer is the last entry, whether it got through or not.
    const { state, content } = (await entries(desk, 'mia', sessionid)).at(-1)!
    return [state, extraOf(content).refused, received(desk, visitorid)]
  }
  expect(await answer('web', leave(desk, 'web', 'hi', accessway.web))).toEqual([3, 1019, []])
  const late = [accessway.mp, accessway.whatsapp].map((channel) =>
    leave(desk, `late${channel}`, 'hi', channel),
  )
  // 49 hours, so that both channels are past the time in which they take answers.
  await desk.pass(49 * 60)
  expect(await answer('late101', late[0]!)).toEqual([3, 1037, []])
  expect(await answer('late113', late[1]!)).toEqual([3, 1037, []])
  // This one is left after the wait, so only the block can be the reason for its refusal.
  const blocked = leave(desk, 'blocked')
  desk.office.chat.live.changeVisitor(desk.office.chat.live.get('blocked')!, { isblack: 1 })
  expect(await answer('blocked', blocked)).toEqual([3, 1020, []])
})
