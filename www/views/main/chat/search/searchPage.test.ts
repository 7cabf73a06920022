/*
 * Drives the search page by its keys and methods, with a workbench whose host answers are set by
 * name in answers and whose calls are listed in told. The tests follow a hit from the typed word
 * to the opened conversation or message, and check answers that come in the wrong order, filters,
 * and how a hit is shown.
 */
import { expect, it, vi } from 'vitest'
import type { Message } from '@/contract/message'
import { message, ofColleague, session } from '@/www/shared/messages/testing'
import { findItem } from '../list/items'
import { navBar } from '../navigation/navBar'
import { openChat } from '../openChat'
import { JSChat } from '../JSChat'
import { scrolling } from '../stream/scrolling'
import { openWorkbench } from '../testing'
import { fromMatch, messageText } from './foundText'
import { searchPage } from './searchPage'

const press = (key: string, changes: KeyboardEventInit = {}) =>
  searchPage.keydown(new KeyboardEvent('keydown', { key, ...changes }))

async function openSearch() {
  const workbench = await openWorkbench()
  // The page is one shared object, so an earlier test may have left it open or on another tab.
  Object.assign(searchPage, { open: false, tab: 'visitor' })
  await searchPage.show()
  return workbench
}

it('opens a visitor whom the active list does not hold, and remembers the word', async () => {
  const { answers } = await openSearch()
  JSChat.updateSessions([session('mine')])
  const found = ofColleague('theirs')
  // The visitor is found by the search but isn't in the list; the reloaded list is what brings the
  // item.
  Object.assign(answers, { visitorSearch: () => [found], reloadSessions: () => [found, session('mine')] })
  await searchPage.search('the')
  press('ArrowUp')
  // This Enter only confirms a word in an input method, so the page must stay open.
  press('Enter', { isComposing: true })
  expect(searchPage.open).toBe(true)
  press('Enter')
  // The list has to be reloaded first, so the selection comes later than the key press.
  await expect.poll(() => openChat.selected).toBe('theirs')
  expect([navBar.type, searchPage.open, findItem('theirs') !== undefined]).toEqual(['allChat', false, true])
  await searchPage.show()
  // The word was stored because something was opened with it, and is offered when the page opens
  // again.
  expect(searchPage.rows()).toEqual([{ kind: 'recent', key: 'the' }])
})

it('shows the results for what was typed last', async () => {
  const { answers } = await openSearch()
  const waiting = new Map<string, (found: unknown) => void>()
  // Each request stays open until the test resolves it by its keyword, which lets the answers
  // change places.
  answers.visitorSearch = ({ keyword }: { keyword: string }) =>
    new Promise((resolve) => waiting.set(keyword, resolve))
  const old = searchPage.search('a')
  const wanted = searchPage.search('ab')
  waiting.get('ab')!([session('ab')])
  // The answer for the older word comes last and has two hits; a single row shows that it was
  // dropped.
  waiting.get('a')!([session('a'), session('ab')])
  await Promise.all([old, wanted])
  expect(searchPage.rows()).toHaveLength(1)
})

it('goes from a visitor to the messages that were found, and to the next kind by Tab', async () => {
  const { answers, told } = await openSearch()
  // The messages that were found are held by visitor id, here two for a.
  const maps: Record<string, Message[]> = { a: [message('a', 2), message('a', 1)] }
  answers.chatHistorySearch = () => ({ sessions: [session('a')], maps })
  searchPage.keyword = 'text'
  // Tab moves from visitors to the chat history and searches there at once for the word already
  // typed.
  press('Tab')
  await expect.poll(() => searchPage.rows()).toHaveLength(1)
  press('ArrowDown')
  press('Enter')
  // Enter on the visitor lists the messages in the order of the answer instead of opening the
  // conversation.
  expect(searchPage.rows().map(({ key }) => key)).toEqual(['2', '1'])
  press('Tab')
  expect(told('quickReplySearch')).toEqual([['quickReplySearch', { keyword: 'text', type: 0 }]])
})

it('leads to a message far up in a long conversation', async () => {
  // Going to a message waits 500 ms after the selection, so that timer is run by hand once the
  // conversation has been answered.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { answers, told } = await openWorkbench()
  // Each answer holds just one message, the one before the oldest that is loaded. From 9 back to 6
  // that takes three requests: 8, 7 and 6.
  answers.loadEarlierMessages = ({ seqid }: { seqid: number }) => [message('a', seqid - 1)]
  JSChat.updateSessions([session('a')])
  searchPage.confirm({ kind: 'message', key: '6', session: session('a'), message: message('a', 6) })
  const Messages = [message('a', 9)]
  JSChat.loadConversationCompleted({ Session: session('a'), Visitorid: 'a', Messages, hasmore: true })
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  await expect.poll(() => scrolling.target).toEqual({ msgid: '6' })
  expect(told('loadEarlierMessages')).toHaveLength(3)
})

it('begins a long text where the word can be seen', () => {
  const text = `${'x'.repeat(40)}Table`
  expect(fromMatch(text, 'table')).toBe(`…${'x'.repeat(12)}Table`)
  expect(fromMatch('a Table', 'table')).toBe('a Table')
  // The word matches without its accents, and the cut still counts in the text as written: the hit
  // is at 30, so 12 letters stay before it.
  expect(fromMatch(`${'x'.repeat(30)}Hóa đơn`, 'hoa don')).toBe(`…${'x'.repeat(12)}Hóa đơn`)
})

it('shows a translated text in the language in which it was found', () => {
  const read = { ...message('a', 1, { content: '{"content":"To the airport?"}' }), translate: '去机场吗？' }
  // The last word is in neither text, so the message's own text is shown.
  expect(['机场', 'Airport', '酒店'].map((word) => messageText(read, word).text)).toEqual([
    '去机场吗？',
    'To the airport?',
    'To the airport?',
  ])
})

it('takes back the filters of the shown kind alone', async () => {
  await openWorkbench()
  await searchPage.filter({ oid: 2, sender: 1 })
  await searchPage.chooseTab('chathistory')
  await searchPage.resetFilters()
  // sender goes back to 0 with the chat history's filters, while oid keeps its 2 because it isn't
  // one of them.
  expect(searchPage.filters).toMatchObject({ oid: 2, sender: 0 })
})

it('asks for whole days', async () => {
  const { answers, told } = await openSearch()
  answers.chatHistorySearch = () => ({ sessions: [], maps: {} })
  Object.assign(searchPage, { tab: 'chathistory', keyword: 'text' })
  await searchPage.filter({ days: ['2027-01-01', '2027-01-02'] })
  // Days are sent as midnight in local time; Date counts months from 0, so 0 is January.
  const [starttime, endtime] = [new Date(2027, 0, 1).getTime(), new Date(2027, 0, 2).getTime()]
  expect(told('chatHistorySearch')).toMatchObject([['chatHistorySearch', { starttime, endtime }]])
})
