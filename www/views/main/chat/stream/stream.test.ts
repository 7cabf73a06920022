/*
 * Drives the stream mostly through `JSChat`, where messages, typing notices, read numbers and
 * translations come in, and checks what is shown and what the service is asked. Each test awaits
 * `openWorkbench` first; `open` then fills the conversation of visitor a. `told` gives the
 * requests sent under a name, and `answers` supplies replies to them.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { accessway, msgType } from '@/contract/enums'
import { message, session } from '@/www/shared/messages/testing'
import { JSChat } from '../JSChat'
import { chooseTranslation } from '../input/translating'
import { openWorkbench } from '../testing'
import { findItem } from '../list/items'
import { prependOlder } from './messages'
import { loadOlder } from './older'
import { unseen } from './reading'
import { isRead } from './receipts'
import { scrolling } from './scrolling'
import { currentMessages, isMessage, stream } from './stream'

afterEach(() => {
  // Fake timers left on would stop the clock for the tests that follow.
  vi.useRealTimers()
})

/**
 * Lists the session, selects it and then delivers its content, in the order in which a click
 * would. With `hasmore` true, the head above the first message is held back.
 */
function open(changes = {}, messages = [message('a', 1)], hasmore = false) {
  JSChat.updateSessions([session('a')])
  JSChat.selectVisitor('a')
  JSChat.loadConversationCompleted({
    Session: session('a', changes),
    Visitorid: 'a',
    Messages: messages,
    hasmore,
  })
}

const shown = () => stream.value.filter(isMessage).map((entry) => entry.message.msgid)
const ofAgent = (seqid: number, sender: number, changes = {}) =>
  message('a', seqid, { msgtype: msgType.operatormsg, sender, ...changes })

describe('new messages', () => {
  it('replace what this window showed when sending, in the order in which they were sent', async () => {
    await openWorkbench()
    open()
    // Number 0 means not stored yet; `clientmsgid` is what later ties the stored copy to this
    // entry.
    const [first, second] = ['x', 'y'].map((id) => ofAgent(0, 1, { msgid: id, clientmsgid: id }))
    JSChat.appendMessage(first!)
    JSChat.appendMessage(second!)
    JSChat.syncData({ Messages: [ofAgent(2, 1, { clientmsgid: 'x' }), message('a', 3)] })
    // The stored copy 2 replaces x. Message 3 then goes above y, which still waits for its number
    // and so stays last.
    expect(shown()).toEqual(['1', '2', '3', 'y'])
    // Message 2 comes a second time with the same `msgid`, so it is updated in place and not shown
    // twice.
    JSChat.syncData({ Messages: [ofAgent(2, 1, { clientmsgid: 'x' }), ofAgent(4, 1, { clientmsgid: 'y' })] })
    expect(shown()).toEqual(['1', '2', '3', '4'])
    expect([...currentMessages.keys()]).toEqual(['1', '2', '3', '4'])
  })

  it('of another visitor, or without an open conversation, change nothing', async () => {
    await openWorkbench()
    JSChat.syncData({ CurrentSession: session('a'), Messages: [message('a', 2)] })
    expect(JSChat.current).toBeNull()
    open()
    JSChat.syncData({ CurrentSession: session('b'), Messages: [message('b', 2)] })
    expect(JSChat.current?.visitorid).toBe('a')
    expect(shown()).toEqual(['1'])
  })
})

it.each([
  [accessway.web, ['1', '3']],
  [accessway.colleague, ['1', '2', '3', '4', '5']],
])('shows agents without the right to read others, on channel %d, %j', async (channel, ids) => {
  await openWorkbench('k1')
  const robots = message('a', 4, { msgtype: msgType.robotmsg, sender: 9 })
  const toOther = message('a', 5, { receiver: 2 })
  // Message 2 is from another agent, 4 from a robot and 5 meant for receiver 2. On the web channel
  // only 1 and 3 remain; among colleagues all five show.
  open({ accessway: channel }, [message('a', 1), ofAgent(2, 2), ofAgent(3, 1), robots, toOther])
  expect(shown()).toEqual(ids)
})

it('shows one typing bubble, for five seconds or until the message comes', async () => {
  vi.useFakeTimers()
  await openWorkbench()
  open()
  const typing = () => stream.value.filter(({ kind }) => kind === 'typing').length
  const type = (visitorid = 'a') =>
    JSChat.onVisitorInputting({ msgtype: msgType.visitorinputting, visitorid, content: '{"content":"hel"}' })
  type('b')
  expect(typing()).toBe(0)
  type()
  vi.advanceTimersByTime(3_000)
  type()
  // The second notice at 3,000 ms restarted the five seconds, so the bubble lasts until 8,000 ms.
  // This stops at 7,999, and the count of one shows that the first bubble was replaced.
  vi.advanceTimersByTime(4_999)
  expect(typing()).toBe(1)
  vi.advanceTimersByTime(1)
  expect(typing()).toBe(0)
  type()
  JSChat.updateMessages([message('a', 2)])
  expect(typing()).toBe(0)
})

it('counts a message as read once the visitor read that far, never before it is stored', async () => {
  await openWorkbench()
  open({ maxseqid: 3 })
  JSChat.onCSeqIdUpdate({ maxseqid: 2 })
  // The lower number 2 was ignored, so the limit is still 3: message 3 is read, 4 isn't, and 0
  // stands for one not stored.
  expect([0, 3, 4].map(isRead)).toEqual([false, true, false])
  JSChat.onCSeqIdUpdate({ maxseqid: 4 })
  expect(isRead(4)).toBe(true)
})

it('counts nothing as new that was loaded from before', async () => {
  await openWorkbench()
  // The agent's own message isn't counted as new, but it still raises the seen number to 9.
  // Message 2, loaded above it afterwards, therefore lies below that mark.
  open({}, [message('a', 9, { msgtype: msgType.operatormsg })])
  scrolling.atBottom = false
  prependOlder([message('a', 2)])
  expect(unseen.value).toBe(0)
})

it('tells that messages are read when they stand on the screen, and counts them until then', async () => {
  const { told } = await openWorkbench()
  const read = () => told('readMessages').map(([, upTo]) => (upTo as { seqid: number }).seqid)
  const arrive = (seqid: number) => {
    const times = { lastmsgtime: 1, heardtime: 1 }
    const state = { visitorid: 'a', lastmsg: '', ...times, unread: 1, vcount: 1, ocount: 1 }
    JSChat.syncData({ Messages: [message('a', seqid)], States: [state] })
    // The last number told as read, the count of unseen messages, and the unread count in the
    // list.
    return [read().at(-1), unseen.value, findItem('a')!.session.unread]
  }
  open({ unread: 1 })
  expect(arrive(2)).toEqual([2, 0, 0])
  scrolling.atBottom = false
  expect(arrive(3)).toEqual([2, 1, 1])
  // The list shows the 1 that the service sent with each state, while the stream counts 3 and 4
  // itself.
  expect(arrive(4)).toEqual([2, 2, 1])
  scrolling.atBottom = true
  // Being back at the end reads at once, without waiting for a tick, because the watcher runs
  // synchronously.
  expect([unseen.value, findItem('a')!.session.unread]).toEqual([0, 0])
  scrolling.isShown = false
  expect(arrive(5)).toEqual([4, 1, 1])
  scrolling.isShown = true
  // Number 3 is missing since telling 4 covers it.
  expect(read()).toEqual([1, 2, 4, 5])
})

it('puts older messages of a long conversation above, and what stands before it once it has begun', async () => {
  const { answers, told } = await openWorkbench()
  open({ lastsid: 'a-0' }, [message('a', 5), message('a', 6)], true)
  const isAtBeginning = () => stream.value.some(({ kind }) => kind === 'earlier')
  expect(isAtBeginning()).toBe(false)
  answers.loadEarlierMessages = ({ seqid }: { seqid: number }) =>
    seqid === 5 ? [message('a', 3), message('a', 4)] : []
  await loadOlder()
  expect(shown()).toEqual(['3', '4', '5', '6'])
  // The visitor has written again after the end.
  JSChat.syncData({ Sessions: [session('a', { sessionid: 'a-2', lastsid: 'a-1' })] })
  // Message 3 is now the oldest, so the answer is empty, which marks the beginning and brings the
  // head. Both request and head must use the conversation the stream began with, a-1, not the
  // newer a-2.
  await loadOlder()
  expect(told('loadEarlierMessages').at(-1)![1]).toMatchObject({ sessionid: 'a-1' })
  expect(stream.value.find((entry) => entry.kind === 'earlier')).toMatchObject({ sessionid: 'a-0' })
})

it('goes on loading older messages where one of those shown was translated meanwhile', async () => {
  const { answers } = await openWorkbench()
  open({}, [message('a', 5)], true)
  answers.loadEarlierMessages = () => {
    // The text changes while the request is under way. `loadOlder` compares the oldest entry, not
    // its message, before and after waiting, so the page isn't dropped as belonging to another
    // stream.
    JSChat.onTranslated({ msgid: '5', code: 0, translate: 'hello' })
    return [message('a', 4)]
  }
  await loadOlder()
  expect(shown()).toEqual(['4', '5'])
})

it('translates what stands there as soon as the agent wants translations', async () => {
  const { told } = await openWorkbench()
  open({}, [message('a', 1), ofAgent(2, 1)])
  const asked = () => told('batchTranslate').map(([, wanted]) => wanted)
  chooseTranslation({ sendtr: 1 })
  expect(asked()).toEqual([])
  chooseTranslation({ recvtr: 1, tgtlang: 'ja' })
  // Only message 1 is asked for: message 2 is the agent's, and just visitors' texts are translated
  // on receipt.
  expect(asked()).toMatchObject([[{ msgid: '1', to: 'ja' }]])
  chooseTranslation({ sendtr: 0, recvtr: 0 })
})
