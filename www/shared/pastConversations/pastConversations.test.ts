import { beforeEach, expect, it, vi } from 'vitest'
import type { HistoryMessagePage, PastSession } from '@/contract/history'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/common/requests/api'
import { pastConversations } from './pastConversations'

const sent = vi.fn()
const records = pastConversations('JSChat.historyRecords')

/** Conversations 1 to 9 of a visitor follow each other. */
function answer(sessionid: number, visitorid = 'omar', code = 0) {
  const one = (id: number, navtype: string) => ({ visitorid, sessionid: String(id), navtype })
  const sessions = [one(sessionid, 'current'), one(sessionid - 1, 'previous'), one(sessionid + 1, 'next')]
  const data = { sessions: sessions.filter(({ sessionid: id }) => Number(id) > 0), messages: [] }
  return { visitorid, code, data: data as unknown as HistoryMessagePage }
}
const failure = { visitorid: 'omar', code: 1 } as ReturnType<typeof answer>
const shown = () => records.shown.map(({ session }) => session.sessionid).join()

function step(side: 'previous' | 'next') {
  const { visitorid, sessionid } = records[side]!
  if (side === 'previous') records.loadPrevious(visitorid, sessionid)
  else records.loadNext(visitorid, sessionid)
  vi.runAllTimers()
}

beforeEach(async () => {
  vi.useFakeTimers()
  await Main_MultiLang.load('cn')
  useTransport({ send: sent, invoke: vi.fn() })
  records.reset()
  records.loadSessionMessage('omar', '5')
  records.loadSessionMessageCompleted(answer(5))
  sent.mockClear()
})

it('steps both ways, the earliest on top', () => {
  step('previous')
  records.loadPreviousCompleted(answer(4))
  step('next')
  records.loadNextCompleted(answer(6))
  expect(shown()).toBe('4,5,6')
  expect([records.previous?.sessionid, records.next?.sessionid]).toEqual(['3', '7'])
  expect(sent.mock.calls.map((args) => args.slice(2))).toEqual([
    ['JSChat.historyRecords.loadPreviousCompleted', 'omar', '4', 'previous'],
    ['JSChat.historyRecords.loadNextCompleted', 'omar', '6', 'next'],
  ])
})

it('follows the latest of them while it is read, with the name they have now, and tells of one that begins after it', () => {
  step('previous')
  records.loadPreviousCompleted(answer(4))
  records.follow()
  expect(sent).toHaveBeenLastCalledWith(
    'hostMain',
    'loadHistorySessionMessage',
    'JSChat.historyRecords.followCompleted',
    'omar',
    '5',
  )
  const later = answer(5)
  later.data.messages = [{ msgid: 'new' }] as never
  later.data.sessions[0]!.remark = 'Mr Omar'
  records.followCompleted(answer(4))
  records.followCompleted(failure)
  records.followCompleted(later)
  expect(shown()).toBe('4,5')
  expect(records.shown.map(({ session }) => session.remark)).toEqual(['Mr Omar', 'Mr Omar'])
  expect(records.shown.at(-1)!.messages).toHaveLength(1)
  expect(records.next?.sessionid).toBe('6')
})

it('asks once at a time, and again after a failure', () => {
  step('previous')
  step('previous')
  expect(sent).toHaveBeenCalledTimes(1)
  records.loadPreviousCompleted(failure)
  step('previous')
  expect(sent).toHaveBeenCalledTimes(2)
  records.loadPreviousCompleted(answer(4))
  expect(shown()).toBe('4,5')
})

it('shows the conversation that was opened last, whatever is answered first', () => {
  records.loadSessionMessage('omar', '2')
  records.loadSessionMessage('omar', '8')
  records.loadSessionMessageCompleted(answer(2))
  expect(shown()).toBe('')
  records.loadSessionMessageCompleted(answer(8))
  records.loadPreviousCompleted(answer(7))
  expect(shown()).toBe('8')
})

it('goes on with the list of the visitor who is open now', () => {
  const page = (visitorid: string, hasmore: boolean) => ({
    visitorid,
    sessions: [{ visitorid, sessionid: visitorid } as PastSession],
    hasmore,
    nextcursor: 'c',
  })
  records.setPage(page('omar', true))
  records.loadMore()
  records.setPage(page('lena', true))
  vi.runAllTimers()
  expect(sent).not.toHaveBeenCalled()
  records.loadMore()
  records.loadMore()
  vi.runAllTimers()
  expect(sent).toHaveBeenCalledOnce()
  records.loadMoreCompleted({ visitorid: 'omar', code: 0, data: page('omar', false) })
  expect(records.sessions).toHaveLength(1)
  records.loadMoreCompleted({ visitorid: 'lena', code: 0, data: page('lena', false) })
  expect(records.sessions).toHaveLength(2)
  expect(records.nextcursor).toBe('')
})
