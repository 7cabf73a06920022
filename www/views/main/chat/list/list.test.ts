/*
 * These tests drive the conversation list through the calls of JSChat and read the outcome from
 * `listed`, `findItem` and `foundItems`. Each test opens a workbench first, then sets the active
 * list and feeds it sessions, states or visitor records. The expected strings name the visitors
 * from top to bottom, so one comparison checks both who is in the list and in what order.
 */
import { describe, expect, it } from 'vitest'
import { visitorStatus } from '@/contract/enums'
import type { Session, SessionTab } from '@/contract/session'
import { ofColleague, session } from '@/www/shared/messages/testing'
import { JSChat } from '../JSChat'
import { customGroups } from '../navigation/customGroups'
import { navBar } from '../navigation/navBar'
import { openWorkbench } from '../testing'
import { findItem, listed } from './items'
import { foundItems, searchWord } from './search'

const shown = () => listed.value.map(({ visitorid }) => visitorid).join(' ')

/**
 * The type has to be set before the sessions arrive, because each one is judged against the list
 * that is active at that moment.
 */
function show(type: SessionTab, ...sessions: Session[]) {
  navBar.type = type
  JSChat.updateSessions(sessions)
}

/**
 * An `ocount` of 0 leaves the count of the session as it was, while the `vcount` of 2 replaces it.
 */
const state = (visitorid: string, unread = 1) => ({
  visitorid,
  unread,
  lastmsg: 'new',
  lastmsgtime: 5,
  heardtime: 5,
  vcount: 2,
  ocount: 0,
})

describe('order', () => {
  // Given in mixed order on purpose: p9 goes above p5, then p7 lands between them, since it
  // belongs below the last greater pin.
  const pinned = [
    session('a'),
    session('p5', { istop: 5 }),
    session('p9', { istop: 9 }),
    session('p7', { istop: 7 }),
  ]

  it('puts the newest first, below what the agent pinned', async () => {
    await openWorkbench()
    show('myChat', ...pinned, session('b'))
    expect(shown()).toBe('p9 p7 p5 b a')
    JSChat.moveToTop('a')
    // p5 is pinned, so this call changes nothing; only a has moved above b.
    JSChat.moveToTop('p5')
    expect(shown()).toBe('p9 p7 p5 a b')
    JSChat.setChatTopSuccess({ visitorid: 'b', istop: 10 })
    // Losing its pin puts p9 below the remaining pins 10, 7 and 5, but above a, which was never
    // pinned.
    JSChat.setChatTopSuccess({ visitorid: 'p9', istop: 0 })
    expect(shown()).toBe('b p7 p5 p9 a')
  })

  it('moves own conversations below the pinned ones and those of others to the very top', async () => {
    await openWorkbench()
    // Outside myChat new arrivals go above the first unpinned item whatever their own pin, which
    // gives p b a c before any state comes.
    show('allChat', session('p', { istop: 1 }), ofColleague('c'), session('a'), session('b'))
    JSChat.setStates([state('a')])
    expect(shown()).toBe('p a b c')
    JSChat.setStates([state('c')])
    expect(shown()).toBe('c p a b')
  })
})

describe('what stands in a list', () => {
  it('follows a conversation from the queue to its agent', async () => {
    await openWorkbench()
    const waiting = session('v', { status: visitorStatus.wait, currentoperatorid: 0, chatoperatorids: '' })
    show('wait', waiting)
    expect(shown()).toBe('v')
    // The status and the agent both differ from the waiting record, so the list is judged anew and
    // v leaves it.
    JSChat.updateSession(session('v'))
    expect(shown()).toBe('')
    show('myChat', waiting)
    expect(shown()).toBe('')
    JSChat.updateSession(session('v'))
    expect(shown()).toBe('v')
  })

  it('leaves out conversations of others for agents who may not see them', async () => {
    await openWorkbench('k1')
    show('allChat', ofColleague('c'), session('a'))
    expect(shown()).toBe('a')
  })

  it("follows the rules of the agent's group, which holds nothing once it is deleted", async () => {
    await openWorkbench()
    const rules = [
      { ruleType: '0', option: '0', value: '100' },
      { ruleType: '2', option: '1', value: '1' },
    ]
    customGroups.value = [{ id: 'g', name: 'web of others', iconcolor: '#f8b823', rules }]
    navBar.groupid = 'g'
    show('diy', session('mine'), ofColleague('c'), ofColleague('app', { accessway: 107 }))
    expect(shown()).toBe('c')
    // Without rules nothing fits any more, so c2 stays out, but c remains because no record of its
    // own came to have it judged again.
    customGroups.value = []
    JSChat.updateSession(ofColleague('c2'))
    expect(shown()).toBe('c')
  })

  it("brings a conversation into the agent's group and takes it out as its tags change", async () => {
    await openWorkbench()
    const rules = [{ ruleType: '1', option: '0', value: '7' }]
    customGroups.value = [{ id: 'g', name: 'VIP', iconcolor: '#f8b823', rules }]
    navBar.groupid = 'g'
    show('diy', session('a'), session('b', { tagids: '7' }))
    // a isn't listed yet, so its fit is judged from the visitor record itself.
    JSChat.updateVisitorInfo(session('a', { tagids: '3,7' }))
    expect(shown()).toBe('a b')
    JSChat.updateVisitorInfo(session('a', { tagids: '3' }))
    // Status and agent are unchanged here; b leaves only because a group is judged again with each
    // record.
    JSChat.updateSession(session('b'))
    expect(shown()).toBe('')
  })

  it('takes only the answer for the list chosen last', async () => {
    const { answers } = await openWorkbench()
    // Holds the resolver of each request by list type, so that the test decides which answer comes
    // first.
    const waiting = new Map<string, (sessions: Session[]) => void>()
    answers.reloadSessions = ({ type }: { type: string }) =>
      new Promise((resolve) => waiting.set(type, resolve))
    const old = JSChat.chooseList('allChat')
    const wanted = JSChat.chooseList('myChat')
    waiting.get('myChat')!([session('a')])
    await wanted
    // The older request is answered last; if it were still taken, b would replace a.
    waiting.get('allChat')!([session('b')])
    await old
    expect(shown()).toBe('a')
  })
})

describe('an item', () => {
  it('counts unread messages of own conversations, but not of the one before the agent', async () => {
    await openWorkbench()
    show('allChat', ofColleague('c'), session('a'), session('open'))
    JSChat.selectVisitor('open')
    JSChat.loadConversationCompleted({ Session: session('open'), Visitorid: 'open', Messages: [] })
    // The state for `unknown` has no item and must pass without effect; open and c keep the unread
    // count they had.
    JSChat.setStates([state('a', 3), state('open', 3), state('c', 3), state('unknown')])
    const unread = (visitorid: string) => findItem(visitorid)!.session.unread
    expect([unread('a'), unread('open'), unread('c')]).toEqual([3, 0, 0])
  })

  it('is found by its name as it is written, until another list is chosen', async () => {
    const { answers } = await openWorkbench()
    answers.reloadSessions = () => []
    show('myChat', session('a', { nickname: 'Ann' }), session('b', { nickname: 'Ann', remark: 'Boss' }))
    const found = (word: string) => {
      searchWord.value = word
      return foundItems().length
    }
    // Only a is found for Ann, since b goes by its remark; case matters, and a word of blanks
    // alone counts as no search.
    expect([found('Ann'), found('ann'), found(' '), found('')]).toEqual([1, 0, 2, 2])
    found('nobody')
    await JSChat.chooseList('wait')
    expect(searchWord.value).toBe('')
  })
})
