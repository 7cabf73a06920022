/*
 * Checks the notice centre by playing the host: requests are caught by a mock, and the tests call
 * the callbacks themselves. The notice object is shared by all tests, so each begins by resetting
 * the list, opening it and answering with a first page. After that, 9 is unread, 8 is read, and
 * the next page begins at 8.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { Notice } from '@/contract/notices'
import { useTransport } from '@/www/common/requests/api'
import { JSConfig, mergeConfig } from '@/www/shared/config/config'
import { badges, badgeText, noticeUpdate } from '@/www/views/main/frame/badges'
import { prompts } from '@/www/shared/prompts'
import { notice } from './notice'

const send = vi.fn()
/**
 * The configuration holds this id as text while readids holds numbers, so the tests also need both
 * to count as the same.
 */
const OWN = 7

const message = (id: number, readids: number[] = []): Notice => ({
  id,
  title: `notice ${id}`,
  content: '',
  createtime: '2026-03-02 10:00:00',
  readids,
})
/**
 * Without a second argument the page is the last one, as 0 means that none follows.
 */
const answer = (messages: Notice[], nextcursor = 0) =>
  notice.getNotifyCallback({ error_code: 0, data: { messages, nextcursor } })
const listed = () => notice.items.map(({ id, unread }) => (unread ? `${id} unread` : `${id}`))
/**
 * Leaves out the first argument, the target, which is the same for these requests.
 */
const sent = () => send.mock.calls.map(([, operation, request]) => [operation, request])

beforeEach(() => {
  useTransport({ invoke: vi.fn(), send })
  mergeConfig({ OperatorInfo: { id: String(OWN) } as typeof JSConfig.OperatorInfo })
  Object.assign(notice, { open: false, items: [] })
  badges.notice = 0
  notice.toggle()
  answer([message(9), message(8, [OWN])], 8)
  // The request for the first page belongs to the preparation and must not be counted.
  send.mockClear()
})

it('adds the next page below and keeps the list when it can’t be loaded', () => {
  notice.getNotify()
  // Ignored, because the first request is still waiting for its answer.
  notice.getNotify()
  notice.getNotifyCallback({ error_code: 1002, data: undefined })
  expect(prompts.toast?.style).toBe('error')
  // The failure left the cursor at 8, so the same page is asked for again.
  notice.getNotify()
  answer([])
  expect(sent()).toEqual([
    ['loadNotifyData', { cursor: 8, size: 20 }],
    ['loadNotifyData', { cursor: 8, size: 20 }],
  ])
  expect(listed()).toEqual(['9 unread', '8'])
  expect(notice.cursor).toBe(0)
})

it('begins with the first page at each opening, also while a later one is on its way', () => {
  notice.getNotify()
  notice.toggle()
  // Opening sets the cursor back to 0 but can't ask yet, since the page from 8 is still on its
  // way.
  notice.toggle()
  // This answers the page from 8, which no longer fits the cursor. It is thrown away and the first
  // page is requested, so 7 never shows.
  answer([message(7)])
  answer([message(10), message(9)], 9)
  expect(listed()).toEqual(['10 unread', '9 unread'])
  expect(sent().at(-1)).toEqual(['loadNotifyData', { cursor: 0, size: 20 }])
})

it('shows what is published or withdrawn while it is open, and lets nobody lose their place further below', () => {
  notice.follow()
  // The new page replaces the old one: 10 was published and 9 withdrawn.
  answer([message(10), message(8, [OWN])])
  expect(listed()).toEqual(['10 unread', '8'])

  // With 21 notices the list is longer than one page of 20, so following must not reload it.
  answer(Array.from({ length: 21 }, (_, place) => message(30 - place)))
  notice.follow()
  notice.noticeClose()
  notice.items = []
  // The list is short enough again, but closed, so nothing is sent here either.
  notice.follow()
  expect(sent()).toEqual([['loadNotifyData', { cursor: 0, size: 20 }]])
})

it('marks a notice read when it is first opened', () => {
  // Goes through the list twice: 9 is sent the first time and is read by the second, and 8 was
  // read from the beginning.
  for (const item of [...notice.items, ...notice.items]) notice.show(item)
  expect(sent()).toEqual([['notifyMarkSingleRead', { id: 9 }]])
})

it('marks all read, gives the marks back on failure and can try again', () => {
  notice.markAllRead()
  // The marks go at once, before the host has answered.
  expect(listed()).toEqual(['9', '8'])
  notice.notifyMarkAllReadSuccess({ error_code: 1002 })
  // Just 9 gets its mark back; 8 had none to lose.
  expect(listed()).toEqual(['9 unread', '8'])

  notice.markAllRead()
  notice.notifyMarkAllReadSuccess({ error_code: 0 })
  // Sends nothing, as no listed notice is unread and the bell counts 0.
  notice.markAllRead()
  expect(send).toHaveBeenCalledTimes(2)

  // Now the bell tells of unread notices beyond the loaded ones, so the request goes out although
  // the list has none.
  noticeUpdate({ nscount: 3 })
  notice.markAllRead()
  expect(send).toHaveBeenCalledTimes(3)
  // Ends the request, because markingAll isn't reset between tests and would block later ones.
  notice.notifyMarkAllReadSuccess({ error_code: 0 })
})

it('shows new counts and leaves those that the host doesn’t name', () => {
  noticeUpdate({ nscount: 120 })
  // A count may come as text. The notices aren't named here and keep their 120, and 'many' is no
  // number, so that badge stays empty.
  noticeUpdate({ lmcount: '5', wocount: 'many' })
  expect([badges.notice, badges.leavemsg, badges.workorder].map(badgeText)).toEqual(['99+', '5', ''])
})
