/*
 * Plays the host for the screen of left messages: a transport records what the screen sends, and
 * the tests feed answers and pushes back through the JSLeave callbacks. They then check the shared
 * state of list, menu, conversation, reply box and prompts, without rendering anything. That state
 * lives in modules and outlasts a test, so the setup starts the page again each time and the
 * teardown answers list requests that are still open.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { accessway } from '@/contract/enums'
import type { LeaveMessageEntry, LeaveSession } from '@/contract/leaveMessages'
import type { Session } from '@/contract/session'
import { Main_MultiLang } from '@/www/i18n/main'
import { Leavemessage_MultiLang } from '@/www/i18n/main/leavemessage'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { askBatch, tick } from './batch'
import { conversation } from './conversation'
import { filterForm } from './filterForm'
import { JSLeave } from './JSLeave'
import { leaveList, pageList } from './leaveList'
import { menu, type View } from './menu'
import { followCustomer, loadPanels, sidePanel } from './panels'
import { inputSection, quickReply } from './replying'
import { applyFilter, choose, chooseView, newsMissed, toggleFilter, turnOrder } from './screen'

const sent: [operation: string, ...args: unknown[]][] = []
/**
 * The prefix covers both the first page and further ones. It throws if no such request was
 * recorded since sent was last emptied.
 */
const lastSearch = () =>
  (sent.findLast(([name]) => name.startsWith('leaveGetLeaveMsg'))![1] as { search: object }).search

/**
 * createtime equals the id, so a higher id is a newer message. The agent '7' is the one whom the
 * setup logs in.
 */
const item = (id: number, changes: Partial<LeaveSession> = {}) =>
  ({
    id,
    sessionid: `s${id}`,
    visitorid: `v${id}`,
    accessway: accessway.line,
    status: 0,
    operatorids: '7',
    createtime: id,
    ...changes,
  }) as LeaveSession
const record = (id: number, changes: Partial<Session> = {}) =>
  ({
    sessionid: `s${id}`,
    accessway: accessway.line,
    chatoperatorids: '',
    status: 0,
    createtime: Date.now(),
    ...changes,
  }) as Session

/** The host answers every request, in their order. */
async function answer(sessions: LeaveSession[], count = sessions.length) {
  // splice(0) empties the record and loops over what was taken out. Requests other than those for
  // a first page are dropped without an answer.
  for (const [name] of sent.splice(0))
    if (name === 'leaveGetLeaveMsg') JSLeave.initLeaveSessionList({ sessions, page: 1, count })
  // Answers are taken up asynchronously, so the list has them only some moments after the
  // callback.
  await vi.waitFor(() => expect(leaveList.loading).toBe(false))
}

beforeEach(async () => {
  localStorage.clear()
  // send only records, since its answers come through callbacks; invoke returns its answer itself,
  // here a text as quick reply 3.
  useTransport({
    send: (_object, operation, ...args) => void sent.push([operation, ...args]),
    invoke: async (_object, operation) =>
      operation === 'getFastreply' ? { id: 3, contenttype: 0, content: 'Hi' } : null,
  })
  await Main_MultiLang.load('cn')
  await Leavemessage_MultiLang.load('cn')
  mergeConfig({ OperatorInfo: { id: 7 } as never, RolePermissions: 'k21' })
  JSLeave.pageReady()
  JSLeave.leaveMsgFilterCallback({ msgcount: 0 }, 0)
})
// A request left open here could otherwise take an answer that belongs to the next test.
afterEach(() => answer([]))

// toEqual tells 0 from '0', so the table also fixes which views send their status as a number and
// which as text.
it.each<[View, object]>([
  ['all', {}],
  ['mine', { status: 0, oids: 7 }],
  ['replied', { oid: 7 }],
  ['handled', { status: 2, oids: 7 }],
  ['processing', { status: '1' }],
])('asks for what the view %s shows, in either order', (view, search) => {
  chooseView(view)
  expect(lastSearch()).toEqual({ ...search, order: '1' })
  turnOrder()
  expect(lastSearch()).toEqual({ ...search, order: '0' })
})

it('goes on with the search that gave the first page, whatever the panel holds by then', async () => {
  toggleFilter()
  Object.assign(filterForm, { createtime: '2026-03-02 ~ 2026-03-03', status: '0,1' })
  applyFilter()
  const search = {
    accessway: '',
    status: '0,1',
    oids: '',
    timebegin: Date.UTC(2026, 2, 2),
    timeend: Date.UTC(2026, 2, 3),
    order: '1',
  }
  expect(lastSearch()).toEqual(search)
  // With 20 to a page, a count of 21 means that more follow (20 * 1 < 21), though only two are
  // given here.
  await answer([item(2), item(1)], 21)
  toggleFilter()
  expect(filterForm.status).toBe('0,1')
  filterForm.status = '3'
  toggleFilter()
  // The list still shows what was applied.
  expect([menu.marked, filterForm.status]).toEqual([undefined, '0,1'])
  pageList()
  expect(lastSearch()).toEqual(search)
  expect(sent.at(-1)![1]).toMatchObject({ page: 2, after: { id: 1, createtime: 1 } })
  // Message 1 comes a second time, as from a host that counts by pages; it must be dropped by its
  // id, leaving 2, 1, 0.
  JSLeave.pageLeaveSessionList({ sessions: [item(1), item(0)], page: 2, count: 21 })
  await vi.waitFor(() => expect(leaveList.items?.map(({ id }) => id)).toEqual([2, 1, 0]))
})

it('reads list, open message and customer again after it missed what a colleague did', async () => {
  await answer([item(2), item(1)])
  sidePanel.tab = 'customer'
  choose(item(1))
  sidePanel.tab = 'reply'
  // With the reply tab in front this only forgets that the customer was loaded; the request waits
  // until the customer tab is loaded again.
  followCustomer(() => true)
  newsMissed()
  await answer([item(3), item(2)])
  await vi.waitFor(() => expect(leaveList.items?.map(({ id }) => id)).toEqual([3, 2]))
  JSLeave.getLeaveMessageCallback({ sessionid: 's1', item: item(1, { status: 2 }), messages: [] })
  expect(conversation.item?.status).toBe(2)
  sent.length = 0
  sidePanel.tab = 'customer'
  loadPanels()
  expect(sent.map(([name]) => name)).toEqual(['loadCRMInfo', 'loadHistorySessions'])
  // The tab stays from one message to the next and would carry over into the following tests.
  sidePanel.tab = 'reply'
})

it('puts what comes into the list to its place in either order, unless it may stand on a further page', async () => {
  const shown = () => [leaveList.items?.map(({ id }) => id), leaveList.count]
  await answer([item(3), item(1)], 21)
  for (const id of [4, 2, 0]) JSLeave.updateSession(item(id))
  // 4 goes before 3, and 2 before 1. 0 would stand last while more pages follow, so it is neither
  // shown nor counted: 21 + 2 = 23.
  expect(shown()).toEqual([[4, 3, 2, 1], 23])
  turnOrder()
  await answer([item(1), item(3)])
  for (const id of [4, 2]) JSLeave.updateSession(item(id))
  // Oldest first and with nothing further to load, 4 may go to the end, and 2 goes before 3; the
  // count rises from 2 to 4.
  expect(shown()).toEqual([[1, 2, 3, 4], 4])
})

it('asks again for a view that was chosen while there was no line', async () => {
  await answer([item(1)])
  chooseView('processing')
  // Emptied so that the search found below can only come from a new request, not from the one that
  // fails next.
  sent.length = 0
  // null stands for no answer: the list keeps its old search and remembers the failed one, which
  // has to be asked for again.
  JSLeave.initLeaveSessionList(null)
  await vi.waitFor(() => expect(leaveList.loading).toBe(false))
  newsMissed()
  expect(lastSearch()).toMatchObject({ status: '1' })
  await answer([item(2)])
  expect(leaveList).toMatchObject({ items: [{ id: 2 }], search: { status: '1' } })
})

it('never shows or answers another message than the one that is open', async () => {
  await answer([item(1), item(2)])
  const entry = (id: number, sessionid: string) => ({ id, sessionid, msgtype: 2 }) as LeaveMessageEntry
  choose(item(1))
  JSLeave.getCurrSesstionComplete(record(1))
  choose(item(2))
  // Everything about s1 arrives after s2 was opened: its messages, its record and a push. None of
  // it may reach the conversation.
  JSLeave.getLeaveMessageCallback({ sessionid: 's1', messages: [entry(1, 's1')] })
  JSLeave.getCurrSesstionComplete(record(1))
  JSLeave.appendLeaveMessage(entry(2, 's1'))
  expect(conversation.entries).toBeUndefined()
  inputSection.setValue('hello')
  // s2 has no record yet, so canSend() refuses and the text must stay in the box.
  inputSection.sendText()
  expect(inputSection.text).toBe('hello')

  JSLeave.getCurrSesstionComplete(record(2))
  inputSection.sendText()
  expect(sent.at(-1)).toMatchObject(['leaveFastreplySend', { sessionid: 's2', visitorid: 'v2', islocal: 0 }])
  expect(inputSection.text).toBe('')
  JSLeave.leaveFastreplySendCallback({ code: 0 })

  // Not awaited yet: the reply is looked up while s2 is open, and s1 is opened before the lookup
  // ends. Sending must then fail with a toast, so the one recorded send stays the typed answer.
  const quickReply = JSLeave.fastreplyActions('send', 3)
  choose(item(1))
  await quickReply
  expect(prompts.toast?.style).toBe('error')
  expect(sent.filter(([name]) => name === 'leaveFastreplySend')).toHaveLength(1)
})

it('gives back an answer that the service refused, to the message for which it was written', async () => {
  choose(item(1))
  JSLeave.getCurrSesstionComplete(record(1))
  inputSection.setValue('hello')
  inputSection.sendText()
  choose(item(2))
  // An earlier error toast would let the wait below end too soon.
  prompts.toast = undefined
  // Any code but 0 counts as refused. The text goes back into the draft of s1, while the box, now
  // on s2, stays empty.
  JSLeave.leaveFastreplySendCallback({ code: 1013 })
  await vi.waitFor(() => expect(prompts.toast?.style).toBe('error'))
  expect(inputSection.text).toBe('')
  choose(item(1))
  expect(inputSection.text).toBe('hello')
})

it('names the messages of a batch that keep their status', async () => {
  leaveList.items = [item(1, { nickname: 'Omar' }), item(2, { nickname: 'Ana' })]
  for (const id of ['s1', 's2']) tick(id)
  askBatch(2, '已处理')
  answerQuestion(true)
  // Only s1 comes back as changed, so s2 is the one that the toast must name, by its nickname Ana.
  JSLeave.batchUpdateStatusCallback({ data: [{ sessionid: 's1', status: 2 }] })
  await vi.waitFor(() => expect(prompts.toast?.text).toBe('操作失败 Ana'))
  expect(leaveList.items.map(({ status }) => status)).toEqual([2, 0])
})

it('keeps what is half-written, and for whom, while another message is open', () => {
  choose(item(8))
  inputSection.chooseTab('inside')
  inputSection.setValue('asked the ware')
  choose(item(9))
  // Message 9 has no draft, so the box starts empty on the first tab that replyTabs gives, not on
  // the tab used for message 8.
  expect([inputSection.tab, inputSection.text]).toEqual(['normal', ''])
  choose(item(8))
  expect([inputSection.tab, inputSection.text]).toEqual(['inside', 'asked the ware'])
})

it('tells that an answer comes too late, and takes notes all the same', () => {
  choose(item(1, { accessway: accessway.wxopen }))
  // An hour has 3,600,000 ms. The two records lie at 48.9 and 49.1 hours, so the limit is pinned
  // between them, although the toast speaks of 48.
  const hours = (count: number) => Date.now() - count * 3_600_000
  JSLeave.getCurrSesstionComplete(record(1, { accessway: accessway.wxopen, createtime: hours(48.9) }))
  expect(JSLeave.canSend()).toBe(true)
  JSLeave.getCurrSesstionComplete(record(1, { accessway: accessway.wxopen, createtime: hours(49.1) }))
  expect(JSLeave.canSend()).toBe(false)
  expect(prompts.toast?.text).toBe('会话已超过48小时，不能回复此消息')
  // Notes skip the check of the record, so its age no longer matters.
  inputSection.tab = 'inside'
  expect(JSLeave.canSend()).toBe(true)
})

it('offers to send quick replies only as long as the message is not settled', () => {
  const offered = ([0, 1, 2, 3] as const).map((status) => {
    // Kind 0 may go on every channel, which leaves the status alone to decide: 0 and 1 are open, 2
    // and 3 settled.
    choose(item(1, { status }))
    return quickReply.fastreplyCanSend(0)
  })
  expect(offered).toEqual([true, true, false, false])
})
