/*
 * Plays the part of the host against the whole workbench: calls on JSChat stand for what the host
 * pushes or answers, and told lists what the window sent to it. Nothing is answered by itself, so
 * a test decides when a conversation finishes loading, and can let an answer come late, fail or
 * overtake another. The state that is checked, such as openChat, navBar and stream, belongs to
 * modules and is shared by the tests, which is why they begin with openWorkbench.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { enumErrorCode, visitorStatus } from '@/contract/enums'
import { prompts } from '@/www/shared/prompts'
import { message, session } from '@/www/shared/messages/testing'
import { JSChat } from './JSChat'
import { inputSection } from './input/inputSection'
import { dropItem, findItem, listed } from './list/items'
import { foundItems, searchWord } from './list/search'
import { navBar } from './navigation/navBar'
import { openChat, replaceCurrent } from './openChat'
import { currentPage } from './stream/tracks'
import { isMessage, stream } from './stream/stream'
import { openWorkbench } from './testing'

// Several tests switch to fake timers and don't switch back; the next test would otherwise run on
// a clock that stands still.
afterEach(() => {
  vi.useRealTimers()
})

/** The visitor's item is clicked and the host has answered. */
function open(visitorid: string, changes = {}, messages = [message(visitorid, 1)]) {
  // The order matters: the item must be in the list for the click to show its record, and an
  // answer is dropped unless its visitor is already selected. The changes come only with the
  // answer, not with the list item.
  JSChat.updateSessions([session(visitorid)])
  JSChat.selectVisitor(visitorid)
  const Session = session(visitorid, changes)
  JSChat.loadConversationCompleted({ Session, Visitorid: visitorid, Messages: messages })
}

/**
 * Entries that aren't messages, such as the line for the conversation before, are left out.
 */
const shown = () => stream.value.filter(isMessage).map((entry) => entry.message.msgid)

describe('opening', () => {
  it('ends at the conversation chosen last, whatever was answered for those before', async () => {
    const { told } = await openWorkbench()
    open('a')
    JSChat.updateSessions([session('b'), session('c')])
    JSChat.selectVisitor('b')
    // The record comes from the list item, so b is in the middle before anything is answered, and
    // a's messages are already gone.
    expect([openChat.current?.visitorid, shown()]).toEqual(['b', []])
    JSChat.selectVisitor('c')
    // Both answers for b are late, as c is selected by now. The first would bring b back and the
    // second, without a record, would deselect everything.
    JSChat.loadConversationCompleted({ Session: session('b'), Visitorid: 'b', Messages: [] })
    JSChat.loadConversationCompleted({ Visitorid: 'b', Messages: [] })
    expect(openChat).toMatchObject({ current: { visitorid: 'c' }, loading: true })
    // Message 2 is pushed while c is still loading. The answer ends at seqid 1, so 2 counts as
    // newer and is put behind it instead of being lost with the emptied stream.
    JSChat.syncData({ Messages: [message('c', 2)] })
    JSChat.loadConversationCompleted({
      Session: session('c'),
      Visitorid: 'c',
      Messages: [message('c', 1)],
    })
    expect([openChat.loading, shown()]).toEqual([false, ['1', '2']])
    // Only selectNone sends this, so neither late answer for b got that far.
    expect(told('clearSelected')).toHaveLength(0)
  })

  it('closes a conversation that no longer exists, and one that leaves the list', async () => {
    const { told } = await openWorkbench()
    open('a')
    // An id that no list holds is passed over without an error.
    JSChat.removeSessions(['a', 'unknown'])
    expect(openChat.current).toBeNull()
    open('a')
    // The item is gone from the list before the removal is told; the conversation must close all
    // the same, because it is compared with the selection and not with the list.
    dropItem('a')
    JSChat.removeSessions(['a'])
    expect(openChat.current).toBeNull()
    JSChat.updateSessions([session('b')])
    JSChat.selectVisitor('b')
    // No record and no error code: the conversation doesn't exist any more, and the selection is
    // taken back.
    JSChat.loadConversationCompleted({ Visitorid: 'b', Messages: [] })
    expect(openChat.selected).toBe('')
    // One for each of the three closings above.
    expect(told('clearSelected')).toHaveLength(3)
  })

  it('moves to the neighbours in the list and to the lowest one with unread messages', async () => {
    await openWorkbench()
    JSChat.updateSessions([session('c', { unread: 1 }), session('b', { unread: 1 }), session('a')])
    // With nothing selected there is no place to go on from, so the key does nothing.
    JSChat.hotKey_NextChat()
    expect(openChat.selected).toBe('')
    const moves = [
      JSChat.hotKey_PreviousChat,
      JSChat.hotKey_NextChat,
      JSChat.hotKey_UnreadSwitch,
      JSChat.hotKey_NextChat,
    ]
    JSChat.selectVisitor('a')
    // Each conversation is answered before the key is pressed. From a, the lowest, Previous stays
    // at a, Next goes up to b, the unread key finds c, and Next stays there because c is the top.
    const path = moves.map((move) => {
      const Visitorid = openChat.selected
      JSChat.loadConversationCompleted({ Session: session(Visitorid), Visitorid, Messages: [] })
      move()
      return openChat.selected
    })
    expect(path).toEqual(['a', 'b', 'c', 'c'])
  })
})

describe('the keys that go through the list', () => {
  it('load and read only where the agent stops', async () => {
    vi.useFakeTimers()
    const { told } = await openWorkbench()
    open('d')
    JSChat.updateSessions([session('c', { unread: 1 }), session('b', { unread: 1 }), session('a')])
    JSChat.selectVisitor('a')
    const loaded = () => told('loadConversation').map(([, , visitorid]) => visitorid)
    // Opening d and selecting a have loaded already; only what the keys cause is compared.
    const before = loaded().length
    JSChat.hotKey_NextChat()
    // The record changes with the key press, though nothing has been requested for b.
    expect(openChat.current?.visitorid).toBe('b')
    // The second press comes before the 400 ms of the first are over and clears its timer, so the
    // only load that is sent is the one for c, and b keeps its unread message.
    JSChat.hotKey_NextChat()
    vi.runAllTimers()
    expect(loaded().slice(before)).toEqual(['c'])
    expect(findItem('b')!.session.unread).toBe(1)
  })

  it('go on from the place of a conversation that has left the list', async () => {
    await openWorkbench()
    JSChat.updateSessions(['d', 'c', 'b', 'a'].map((visitorid) => session(visitorid)))
    const leave = (visitorid: string) => {
      JSChat.selectVisitor(visitorid)
      // A record in this state, with no agent, takes the conversation out of the list while it is
      // the selected one.
      JSChat.updateSession(session(visitorid, { status: visitorStatus.visit, currentoperatorid: 0 }))
    }
    leave('b')
    // Next goes up: c stood right above the place that b left.
    JSChat.hotKey_NextChat()
    expect(openChat.selected).toBe('c')
    leave('c')
    JSChat.hotKey_PreviousChat()
    expect(openChat.selected).toBe('a')
    leave('d')
    // Only a remains after b, c and d have left. Nothing stands above the place of d, so the key
    // takes what there is.
    JSChat.hotKey_NextChat()
    expect(openChat.selected).toBe('a')
  })

  it('stay among the conversations that are searched for, until another one is jumped to', async () => {
    await openWorkbench()
    const named = (visitorid: string, nickname: string) => session(visitorid, { nickname })
    JSChat.updateSessions([named('c', 'Ann'), named('b', 'Ben'), named('a', 'Ann')])
    searchWord.value = 'Ann'
    JSChat.selectVisitor('a')
    // Only c and a match the word, so Next passes over b, which stands between them.
    JSChat.hotKey_NextChat()
    expect(openChat.selected).toBe('c')
    JSChat.goToVisitorChat('b')
    // b isn't among the found ones, so the jump empties the search word and all three are listed
    // again.
    expect([openChat.selected, foundItems().length]).toEqual(['b', 3])
  })
})

it('tells that what an agent takes on was read while it waited', async () => {
  const { told } = await openWorkbench()
  const waiting = { status: visitorStatus.wait, currentoperatorid: 0, unread: 2 }
  // The item has to be in the active list, which holds waiting visitors only for this type.
  navBar.type = 'wait'
  JSChat.updateSessions([session('a', waiting)])
  JSChat.selectVisitor('a')
  JSChat.loadConversationCompleted({
    Session: session('a', waiting),
    Visitorid: 'a',
    Messages: [message('a', 7)],
  })
  // The messages are on the screen, but the visitor has no agent yet, so nothing is reported as
  // read.
  expect(told('readMessages')).toEqual([])
  const taken = session('a', { unread: 2 })
  // The same visitor now comes with an agent. What is already shown is reported up to its last
  // message, seqid 7, without another load.
  JSChat.syncData({ Sessions: [taken], CurrentSession: taken })
  expect(told('readMessages')).toEqual([['readMessages', { visitorid: 'a', seqid: 7 }]])
})

it('catches up after a long interruption: what is open is loaded again, and tells where it is gone', async () => {
  const { told } = await openWorkbench()
  open('a')
  inputSection.setValue('draft')
  // The selected conversation is requested again but not shown anew, so its text box isn't
  // emptied.
  JSChat.initCacheSessions([session('new'), session('a')])
  expect(listed.value.map(({ visitorid }) => visitorid)).toEqual(['new', 'a'])
  expect(inputSection.getValue()).toBe('draft')
  // A sent call is kept as name, callback and argument. The first load is from the opening, the
  // second from catching up.
  expect(told('loadConversation').map(([, , visitorid]) => visitorid)).toEqual(['a', 'a'])
  // This error code is handled like a removal, so the draft is handed over in unsent.
  JSChat.loadConversationCompleted({ Visitorid: 'a', Messages: [], code: enumErrorCode.authorize_error })
  expect(openChat).toMatchObject({ current: null, isLost: true, unsent: 'draft' })
})

it('tells that the open conversation has left the lists, and leaves what was being written there to be copied', async () => {
  await openWorkbench()
  open('a')
  // The removal of another conversation leaves the open one alone.
  JSChat.removeSessions(['b'])
  expect(openChat.isLost).toBe(false)
  inputSection.setValue('draft')
  JSChat.removeSessions(['a'])
  expect(openChat).toMatchObject({ current: null, isLost: true, unsent: 'draft' })
  // Choosing any conversation clears the notice and the text kept with it.
  open('b')
  expect(openChat).toMatchObject({ isLost: false, unsent: '' })
})

it('keeps what only the window knows when a newer record comes', async () => {
  await openWorkbench()
  open('a', { maxseqid: 5 })
  openChat.current!.lastinputting = 1_000
  // The older count of 3 doesn't lower the 5 that was reached, while the nickname is taken over.
  // The record of b is ignored, as b isn't open.
  replaceCurrent(session('a', { maxseqid: 3, nickname: 'Ann' }))
  replaceCurrent(session('b'))
  expect(openChat.current).toMatchObject({
    visitorid: 'a',
    maxseqid: 5,
    lastinputting: 1_000,
    nickname: 'Ann',
  })
})

describe('the conversation before', () => {
  const line = () => stream.value.find((entry) => entry.kind === 'earlier')
  // Builds a message that carries a page address instead of text. Without an id the address is
  // /now, the page of the open conversation.
  const track = (id?: number) =>
    message('a', 3, {
      id,
      msgid: `t${id}`,
      msgtype: 4,
      content: JSON.stringify({ pageurl: `/${id ?? 'now'}` }),
    })

  it('can be asked for again after a failure', async () => {
    vi.useFakeTimers()
    const { told } = await openWorkbench()
    open('a', { lastsid: 'a-0' })
    // Asks twice in a row and returns the requests sent so far. The first round gives 1, so the
    // second call is ignored while one is under way; after the failure the total is 2.
    const ask = () => {
      const entry = line()!
      JSChat.loadPrevious(entry)
      JSChat.loadPrevious(entry)
      vi.runAllTimers()
      return told('loadHistorySessionMessage').length
    }
    expect(ask()).toBe(1)
    JSChat.loadPreviousCompleted({ visitorid: 'a', code: 1 } as never)
    expect(prompts.toast?.style).toBe('error')
    expect(ask()).toBe(2)
  })

  it('stands above, oldest first, and leaves the visitor on the page of now', async () => {
    await openWorkbench()
    open('a', { lastsid: 'a-0' }, [message('a', 10), track()])
    // They arrive newest first and with higher numbers than the 10 of the open conversation, yet
    // must end up above it as 11, 12.
    const old = [12, 11].map((id) => message('a', id, { id, msgid: `old${id}`, createtime: id }))
    const data = {
      sessions: [{ ...session('a'), navtype: 'current' as const }],
      messages: [...old, track(13)],
    }
    // An answer for a visitor who isn't open must add nothing; only the one for a counts.
    JSChat.loadPreviousCompleted({ visitorid: 'b', code: 0, data })
    JSChat.loadPreviousCompleted({ visitorid: 'a', code: 0, data })
    expect(shown()).toEqual(['old11', 'old12', '10'])
    expect(line()).toBeUndefined()
    // The older messages hold the address /13, which must not replace the page the visitor is on.
    expect(currentPage.value?.pageurl).toBe('/now')
  })
})
