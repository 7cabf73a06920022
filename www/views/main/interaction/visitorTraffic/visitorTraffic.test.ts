/*
 * Tests the visitor list, its conditions and the customer panel through the published object,
 * against a simulated host whose answers each test sets. Records come in through JSChat, as they
 * do in the workbench, and the results are read from the reactive state of the list and the
 * details. That state lives in the modules and outlasts a test, so the list tests begin with init,
 * which resets the tab and the conditions.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { accessway, visitorStatus } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { openWorkbench } from '@/www/views/main/chat/testing'
import { session } from '@/www/shared/messages/testing'
import { JSChat } from '@/www/views/main/chat/JSChat'
import { conditionText } from '@/www/shared/conditions/condition'
import { fieldList, toRule } from './conditions'
import { details } from './details'
import { JSVisitorTraffic } from './JSVisitorTraffic'
import { buildItem } from './rows'
import { passes } from './rules'
import { counts, found, traffic } from './visitorList'

let host: Awaited<ReturnType<typeof openWorkbench>>
// The expected condition texts are Chinese, so that language has to be loaded before any test
// builds subjects.
beforeEach(async () => {
  host = await openWorkbench()
  await Interaction_MultiLang.load('cn')
})

/**
 * The name equals the id and the visits start at 0, so a test states just what matters to it.
 * Overrides come last and win.
 */
const visitor = (visitorid: string, changes: Partial<Session> = {}) =>
  session(visitorid, { nickname: visitorid, visittimes: 0, ip: '', chatpage: '', pageurl: '', ...changes })
const shown = () => found.value.map(({ visitorid }) => visitorid).join(' ')

describe('the list', () => {
  it('takes what is told while it loads, then changes rows in their places', async () => {
    // Holding back the resolver lets the test speak while the list is still loading. It is called
    // without an await after init, so init has to reach the host synchronously.
    let answer!: (sessions: Session[]) => void
    host.answers.getSeesionList = () => new Promise<Session[]>((resolve) => (answer = resolve))
    const loaded = JSVisitorTraffic.init()
    const came = visitor('c', { status: visitorStatus.visit })
    JSChat.syncData({ Sessions: [came, visitor('colleague', { accessway: accessway.colleague })] })
    answer([visitor('a'), visitor('b')])
    expect(await loaded).toBe(true)
    JSChat.syncData({ Sessions: [visitor('a', { status: visitorStatus.leave }), visitor('d')] })
    // The early record of c follows the loaded a and b, and the colleague is left out. The newer a
    // keeps the first place, because setting an existing key of a Map doesn't move it.
    expect(shown()).toBe('a b c d')
    // b and d have the fixture's own status, which counts as chat; c is visiting and a has left.
    expect(counts.value).toEqual({ all: 4, chat: 2, wait: 0, visit: 1, leave: 1 })
    traffic.tab = 'leave'
    expect(shown()).toBe('a')
    // The workbench goes on with the same records.
    expect(came).toEqual(visitor('c', { status: visitorStatus.visit }))
    JSChat.removeSessions(['a'])
    // Not awaited on purpose: refresh draws what is known before it waits for the host, so the
    // dropped row has to be gone at once.
    JSVisitorTraffic.refresh()
    expect(shown()).toBe('')
  })

  it('opens with what a refresh brings that overtakes it', async () => {
    const answers: ((sessions: Session[]) => void)[] = []
    host.answers.getSeesionList = () => new Promise<Session[]>((resolve) => void answers.push(resolve))
    // Both requests are open together, and b is told before either is answered, so it is gathered
    // for the list that arrives.
    const opening = [JSVisitorTraffic.init(), JSVisitorTraffic.refresh()]
    JSChat.syncData({ Sessions: [visitor('b')] })
    for (const answer of answers) answer([visitor('a')])
    await Promise.all(opening)
    // c shows that the gathering has ended. If it still went on, this record would be put aside
    // and never be drawn.
    JSChat.syncData({ Sessions: [visitor('c')] })
    expect(shown()).toBe('a b c')
  })

  it('tells a failed load from an empty list', async () => {
    // Null stands for the failure; an empty array would make init return true.
    host.answers.getSeesionList = () => null
    expect(await JSVisitorTraffic.init()).toBe(false)
  })
})

describe('conditions', () => {
  const li = {
    nickname: 'Li',
    appname: 'Online Shop',
    visittimes: 3,
    ip: '1.2.3.4',
    pageurl: 'https://a.test/Sofa/',
  }
  // buildItem adds the current visit, so 3 told visits are compared as 4. That equals 4 but isn't
  // above it, lies between 2 and 5, and fails between 4 and 5, because the bounds themselves don't
  // count. The other rows show that case doesn't matter, nor does a slash at the end of an
  // address.
  it.each<[field: string, op: number, value: unknown, text: string, holds: boolean]>([
    ['name', 3, 'Lin', '名称 包含 Lin', false],
    ['name', 3, 'l', '名称 包含 l', true],
    ['name', 5, '', '名称 为空', false],
    ['chatpage', 3, 'a.test', '对话页 包含 a.test', false],
    ['chatpage', 4, 'a.test', '对话页 不包含 a.test', true],
    ['pageurl', 1, 'https://a.test/sofa', '落地页 等于 https://a.test/sofa', true],
    ['accesswayname', 3, '100,104', '来源 包含 网站,抖音', true],
    ['accesswayname', 4, '100', '来源 不包含 网站', false],
    // The widget of this visitor is named like another channel.
    ['accesswayname', 3, '114', '来源 包含 LINE', false],
    ['currop', 3, [{ gid: '1', oid: '1' }], '接待客服 包含 mia', true],
    ['currop', 4, [{ gid: '1', oid: '2' }], '接待客服 不包含 omar', true],
    ['returningcus', 3, '', '回头客 包含', true],
    ['returningcus', 4, '', '回头客 不包含', false],
    ['visittimes', 1, ['4'], '访问次数 等于 4', true],
    ['visittimes', 7, ['4'], '访问次数 大于 4', false],
    ['visittimes', 11, ['2', '5'], '访问次数 介于2和5之间', true],
    ['visittimes', 11, ['4', '5'], '访问次数 介于4和5之间', false],
  ])('%s %i %j', (subject, operator, value, text, holds) => {
    const condition = { key: 1, subject, operator, value }
    const subjects = fieldList()
    expect(conditionText(subjects, condition)).toBe(text)
    expect(passes(buildItem(visitor('li', li)), toRule(subjects, condition))).toBe(holds)
  })
})

it('never shows or changes the customer before under the name of the next', async () => {
  // Choosing a visitor also loads the tracks, so that request needs an answer too, though this
  // test doesn't look at it.
  Object.assign(host.answers, { loadTrackMessages: () => [], saveCustomerInfo: () => ({ code: 0 }) })
  const customer = (visitorid: string) => ({
    visitorid,
    code: 0,
    data: { visitorid, sessionid: '1', tagids: '', phone: '' },
  })
  JSVisitorTraffic.cusInfoDetails(visitor('a'))
  JSVisitorTraffic.getCRMInfoCompleted(customer('a'))
  JSVisitorTraffic.cusInfoDetails(visitor('b'))
  // The record of b hasn't come yet and the panel is empty, so this change must not be saved for
  // anyone.
  JSVisitorTraffic.crmInfo.onFieldChanged('remark', 'tall')
  // A late answer for a: the panels wait for b by now, so it has to be ignored.
  JSVisitorTraffic.getCRMInfoCompleted(customer('a'))
  expect([details.current?.visitorid, JSVisitorTraffic.crmInfo.customer]).toEqual(['b', null])
  expect(host.told('saveCustomerInfo')).toEqual([])

  // What couldn't be loaded is asked for again by the next click, what is there isn't.
  JSVisitorTraffic.getCRMInfoCompleted({ ...customer('b'), code: 1 })
  JSVisitorTraffic.cusInfoDetails(visitor('b'))
  JSVisitorTraffic.getCRMInfoCompleted(customer('b'))
  JSVisitorTraffic.cusInfoDetails(visitor('b'))
  JSVisitorTraffic.crmInfo.onFieldChanged('remark', 'tall')
  // One request for a, one for b, and one more for b after the failure. The last click finds
  // everything there and asks nothing.
  expect(host.told('getCRMInfo')).toHaveLength(3)
  expect(host.told('saveCustomerInfo')).toEqual([
    ['saveCustomerInfo', { visitorid: 'b', sessionid: '1', before: '', remark: 'tall' }],
  ])
})
