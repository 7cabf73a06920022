import { beforeEach, expect, it, vi } from 'vitest'
import { accessway, enumErrorCode } from '@/contract/enums'
import { historyQuery as schema, type HistorySession } from '@/contract/history'
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { areaTree } from '@/www/shared/cascader/areaTree'
import { toggle, type ChosenItem } from '@/www/shared/cascader/choice'
import { prompts } from '@/www/shared/prompts'
import { applied } from './appliedConditions'
import { choiceOf, pickOf } from './areaChoice'
import { filterForm, startForm } from './filterForm'
import { historyQuery } from './historyQuery'
import { JSHistory } from './JSHistory'
import { fillForm, readConditions } from './savedConditions'
import { getsessionlist, historyTable, list } from './sessionList'
import { myFunction, responseLines } from './texts'
import { reachOf, viewer } from './viewer'

const sent: [operation: string, ...args: unknown[]][] = []

beforeEach(async () => {
  localStorage.clear()
  sent.length = 0
  useTransport({
    send: (_object, operation, ...args) => void sent.push([operation, ...args]),
    invoke: async () => ({ code: 0 }),
  })
  // Both sets of texts must be loaded before anything looks up a title or a message.
  await Main_MultiLang.load('cn')
  await History_MultiLang.load('cn')
  mergeConfig({ RolePermissions: 'k23' })
  // The form is one object for the whole module, so without this a test would start with the
  // conditions of the one before.
  startForm()
})

/**
 * The cast allows a row with just the fields a test needs; anything else is undefined unless given
 * in `changes`.
 */
const row = (changes: Partial<HistorySession> = {}) =>
  ({ id: 1, visitorid: 'v', sessionid: 's', accessway: 100, nickname: 'Anna', ...changes }) as HistorySession
async function answerWith(answer: object) {
  JSHistory.getSessionSuccess(answer as never)
  // The list takes an answer over asynchronously, so its state may be checked only once loading
  // has ended.
  await vi.waitFor(() => expect(list.loading).toBe(false))
}
/**
 * `Item1` is the total and `Item2` the rows. `changes` is spread last, so a `list` given there
 * replaces both.
 */
const answer = (rows: HistorySession[], changes: object = {}) =>
  answerWith({
    code: 1,
    list: { Item1: 40, Item2: rows },
    page: 1,
    size: 20,
    ...changes,
  })

it('asks for nothing but the last week as long as the panel is untouched', () => {
  const { timebegin, timeend, ...others } = historyQuery()
  // Seven local days run from 00:00:00 of the first to 23:59:59 of the last, one second short of
  // seven times 86,400,000 ms.
  expect(timeend! - timebegin!).toBe(7 * 86_400_000 - 1_000)
  expect(schema.safeParse({ ...others, timebegin, timeend }).success).toBe(true)
  expect(others).toMatchObject({
    area: ',,',
    accessway: '-1',
    firstchatoid: -1,
    firstchatrid: -1,
    clued: -1,
    stayspan_type: '1',
    startstayspan: 0,
    searchkeymodel: '0',
    v_type: '0',
    chatoperatorids: '',
  })
  // With no agent picked, the query carries the key for agents alone; the one for AI employees is
  // absent rather than empty.
  expect(others).not.toHaveProperty('chatrobotids')
})

it('fills the panel from a saved filter with exactly what it was saved with', () => {
  Object.assign(filterForm, {
    firstchatoid: { gid: 'robot', oid: '', text: 'AI' },
    chatoperatorids: { gid: 'robot', oid: '3', text: 'Q' },
    area: { country: [], province: ['广东省'], city: ['杭州市'] },
    refertype: '2,3,7',
    vtype: { type: '2', start: '5', end: '' },
  })
  const asked = historyQuery()
  // An AI pick without an `oid` asks for 0, while one with an `oid` sends it. The endings of
  // province and city are dropped from the area text.
  expect(asked).toMatchObject({ firstchatrid: 0, chatrobotids: '3', area: ',广东,杭州', v_type: '2' })
  expect(asked.refertype).toEqual(['2', '3', '7'])
  const saved = readConditions()
  // Ids 2 and 3 together make one engine and 7 another, so three ids show two names.
  expect(saved.find(({ name }) => name === 'refertype')).toMatchObject({ showvalue: '百度,必应' })
  startForm()
  // Passing through JSON proves that the record survives as text and shares no objects with the
  // form.
  fillForm(JSON.parse(JSON.stringify(saved)) as typeof saved)
  expect(historyQuery()).toEqual(asked)

  startForm()
  // No tag with this id is configured, so the text can come only from the saved `showvalue`.
  fillForm([{ name: 'tagids', value: '7', showvalue: 'A tag that was deleted since' }])
  expect(applied().map(({ text }) => text)).toContain('A tag that was deleted since')
})

it('calls the group that an open list was narrowed to by its name of today, and one that is gone as it was called', async () => {
  fillForm([{ name: 'firstchatoid', value: { gid: '1', oid: '' }, showvalue: 'Presales' }])
  getsessionlist()
  await answer([row()])
  // Resetting the panel must not touch the open list, which keeps its own copy of the form.
  startForm()
  const texts = () => applied(list.search!.form).map(({ text }) => text)
  // The group's current name wins over the saved one as long as the configuration has the group.
  mergeConfig({ GroupList: [{ id: 1, name: 'Sales' }] as never })
  expect(texts()).toContain('Sales')
  mergeConfig({ GroupList: [] })
  expect(texts()).toContain('Presales')
})

it('names a place that is chosen whole, and what is left of it once a part is taken out', () => {
  const tree = areaTree()
  const [china] = tree
  const guangdong = china!.children!.find(({ name }) => name === '广东省')!
  const [city, ...others] = guangdong.children!
  const all = toggle([], [china!])
  expect(pickOf(tree, all)).toEqual({ country: ['中国'], province: [], city: [] })
  // Taking one city out breaks up both the country and its province: the 33 other provinces stay
  // whole, and this one is listed by its remaining cities.
  const without = toggle(all, [china!, guangdong, city!])
  const pick = pickOf(tree, without)
  expect([pick.country, pick.province.length, pick.city]).toEqual([[], 33, others.map(({ name }) => name)])
  const strip = (chosen: ChosenItem[]) => pickOf(tree, chosen)
  // The way back is compared through `pickOf`, so it is the names that must agree, not the exact
  // shape of the entries.
  expect(strip(choiceOf(tree, pick))).toEqual(pick)
})

it('keeps the total of the first page, and the accounts until others come', async () => {
  JSHistory.getsessionlist()
  await answer([row()], { thirds: [{ kind: 101, appid: 'a', appname: 'A' }] })
  JSHistory.getsessionlist(2)
  // The second page claims a total of 7 and brings no accounts; the total of 40 and the one
  // account must both stay.
  await answer([row({ id: 2 })], { page: 2, list: { Item1: 7, Item2: [row({ id: 2 }), row({ id: 3 })] } })
  expect([list.total, JSHistory.TableCount, JSHistory.Thirds.length]).toEqual([40, 2, 1])
  JSHistory.getsessionlist()
  // A failed answer shows a message and leaves the two rows of the last page in place.
  await answerWith({ code: 1001 })
  expect([prompts.toast?.text, JSHistory.TableCount]).toEqual(['抱歉，数据加载失败！', 2])
})

it('shows the chosen columns in their order', async () => {
  JSHistory.setTableHeader('visitorname|ssum|label')
  // The columns are arranged when an answer is taken over, so the new header shows up only after
  // this one.
  await answer([row()])
  const shown = historyTable.columns.filter(({ hide }) => !hide).map(({ field }) => field)
  expect([shown, JSHistory.HistoryHeader]).toEqual([
    ['visitorname', 'ssum', 'label'],
    'visitorname|ssum|label',
  ])
})

it('drops answers that belong to a row shown before', () => {
  vi.useFakeTimers()
  // Both rows have the visitor `v`, so only the session id can tell their answers apart.
  JSHistory.viewHistoryDetails(row({ sessionid: 'first' }))
  JSHistory.viewHistoryDetails(row({ sessionid: 'second' }))
  const track = (sessionid: string) => ({
    visitorid: 'v',
    sessionid,
    code: 0,
    data: { tracks: [{ pageurl: sessionid, pagetitle: '', pagerefer: '', createtime: 1 }] },
  })
  JSHistory.loadHistoryTrackCompleted(track('second'))
  // The late answer for the first row must not replace the track of the second.
  JSHistory.loadHistoryTrackCompleted(track('first'))
  expect(viewer.lastPage?.pageurl).toBe('second')
  const customer = { visitorid: 'v', sessionid: '', tagids: '', name: 'old' }
  JSHistory.loadCRMInfoCompleted({ visitorid: 'v', sessionid: 'first', code: 0, data: customer })
  expect(JSHistory.crmInfo.customer).toBeNull()
  // Fake timers are global and would carry over into the tests that follow.
  vi.useRealTimers()
})

// The pairs 23/24 and 47/48 pin the exact hour at which the result changes. A negative number puts
// the last message into the future, which still counts as open, and 900 hours show a channel
// without such a limit.
it.each([
  ['douyin', 23, 'open'],
  ['douyin', 24, 'details_10'],
  ['mp', 47, 'open'],
  ['mp', 48, 'details_3'],
  ['mp', -5, 'open'],
  ['xiaohongshu', 900, 'open'],
  ['web', 1, undefined],
  ['telegram', 1, undefined],
] as const)('offers to invite a visitor of %s after %d hours: %s', (channel, hours, reach) => {
  // The time is passed in, so the result does not depend on the clock.
  const now = new Date('2026-03-01T12:00:00')
  const lastmsgtime = now.getTime() - hours * 3_600_000
  expect(reachOf(row({ accessway: accessway[channel], lastmsgtime }), now)).toBe(reach)
})

it('tells whether an invited visitor is in a conversation now', () => {
  const tellOf = (code: number) => {
    JSHistory.publicChatSuccess({ code })
    return prompts.toast?.text
  }
  expect([tellOf(0), tellOf(1001)]).toEqual(['操作成功', '操作失败'])
  // A blocked visitor gets a message of its own instead of the general failure.
  expect(tellOf(enumErrorCode.block_error)).toBe('客人已被加入黑名单，无法邀请')
})

it('tells how long somebody waited, and that nobody has answered', () => {
  // 90,061 is 86,400 + 3,600 + 60 + 1. Seconds are rounded up after the minutes were taken, so
  // 59.2 gives 60 seconds and not one minute.
  expect([myFunction(90_061), myFunction(59.2), myFunction(0)]).toEqual(['1天1小时1分1秒', '60秒', ''])
  // Half a second reads as less than one second, whereas null means that no answer came and gives
  // a dash.
  const lines = responseLines(row({ accesstime: 0.5, responsetime: null }))
  expect(lines.map(([, text]) => text)).toEqual(['小于1秒', '-'])
})
