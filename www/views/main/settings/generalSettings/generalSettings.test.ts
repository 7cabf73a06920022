/*
 * Checks the quick buttons, group bots and docked pages of the general settings against a mocked
 * transport. `send` records requests without answering them, so a test plays the host itself by
 * calling the published callbacks, while `invoke` returns what a test tells it to. The tests share
 * the module state of these pages, so each sets the lists it relies on first.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { GroupBot } from '@/contract/groupBot'
import type { QuickButton } from '@/contract/quickReplies'
import { useTransport } from '@/www/common/requests/api'
import { dockedPages, loadDock } from './infoDock/dock'
import { JSInfoDock } from './infoDock/JSInfoDock'
import { newPage, savePage, togglePage } from './infoDock/pageDraft'
import { groupBots, newBot, saveBot } from './noticeService/bots'
import { editButton, newButton, saveButton } from './quickButton/buttonDraft'
import { buttonList, dropButton } from './quickButton/buttonList'
import { JSQuickButton } from './quickButton/JSQuickButton'

const send = vi.fn()
const invoke = vi.fn()
/**
 * Gives the data of the last request with that name, or undefined if none went out, which is how
 * tests tell that something was refused.
 */
const sent = (operation: string) => send.mock.calls.findLast(([, name]) => name === operation)?.[2] as unknown

beforeEach(() => {
  // Without this, `sent` could find a request from an earlier test.
  vi.clearAllMocks()
  useTransport({ invoke, send })
})

/**
 * The numbers lie 100 apart, which leaves room to drop a button between two others.
 */
const button = (id: number, more: Partial<QuickButton> = {}): QuickButton => ({
  id,
  title: `b${id}`,
  remark: '',
  style_color: '#0FCDA3',
  style_type: 0,
  acttype: 'copy',
  content: '',
  seq: id * 100,
  ...more,
})

it.each([
  ['send', '<p><img src="a.png"></p>', false],
  ['send', '<p>hello</p>', true],
  ['link', 'ftp://shop.test', false],
  ['link', 'https://shop.test/a?b=1', true],
  ['call', '12345', false],
  ['call', '400-800-1234', true],
  ['copy', '', true],
  ['layer', '', false],
] as const)('saves a button that can %s "%s": %s', (acttype, content, isGood) => {
  buttonList.rows = []
  // Not awaited, because nobody answers the request; it must have gone out by the time the call
  // returns. The blank title does not hold back the good cases.
  void saveButton({ ...editButton(button(0, { acttype, content })), title: ' ' })
  expect(sent('addQucikbtn') !== undefined).toBe(isGood)
})

it('offers no more than 50 buttons, and gives a dropped one the number of its place', async () => {
  buttonList.rows = [button(2, { seq: 300 }), button(1, { seq: 100 })]
  // Button 2 now stands before button 1, whose number is 100, and gets 50, halfway from zero.
  // Button 1 keeps its number.
  void dropButton(buttonList.rows, 0)
  expect(sent('swapSeqButton')).toEqual({ id: 2, seq: 50 })
  // A code other than 0 must make the page ask for the stored order again.
  JSQuickButton.swapSeqbtnSuccess(1001)
  await vi.waitFor(() => expect(sent('quickButtonLoad')).toBeDefined())
  expect(newButton()).toBeDefined()
  buttonList.rows = Array.from({ length: 50 }, (_, id) => button(id))
  expect(newButton()).toBeUndefined()
})

it('takes addresses and secrets of the form that a group bot has, and masks as they are', async () => {
  const address = 'https://oapi.dingtalk.com/robot/send?access_token='
  groupBots.addresses = { dingding: 'https://oapi.dingtalk.com', qiwei: 'https://q', feishu: 'https://f' }
  const stored: GroupBot = {
    id: 1,
    channeltype: 1,
    name: 'a',
    url: `${address}abcd****wxyz`,
    secret: 'SEC1****wxyz',
    extra: '',
  }
  groupBots.rows = [stored]
  const draft = { ...newBot(1)!, name: 'b' }
  // Each entry is laid over a draft that has only a name, and is paired with the field that must
  // be refused. The address is judged before the secret: the last two have a good address and fail
  // on the secret.
  const refused = [
    [{}, 'url'],
    [{ url: `${address}a&b=1` }, 'url'],
    [{ url: address.replace('https', 'http') + 'a' }, 'url'],
    [{ url: `${address}a` }, 'secret'],
    [{ url: `${address}a`, secret: 'abc' }, 'secret'],
  ] as const
  for (const [typed, field] of refused) expect(await saveBot({ ...draft, ...typed })).toMatchObject({ field })
  expect(await saveBot({ ...stored })).toMatchObject({ field: 'name' })
  // With another name the same bot passes, masked address and secret included, and the mask is
  // sent just as it was stored.
  void saveBot({ ...stored, name: 'other' })
  expect(JSON.parse(sent('notifyChannelEdit') as string)).toMatchObject({ id: '1', url: stored.url })
})

it('saves docked pages as a whole, and shows what is stored after a refusal', async () => {
  const loading = loadDock()
  const record = (paramname: string, paramvalue: string) => ({ paramname, paramvalue, lng: 'none' })
  // The answer comes after `loadDock` has been called, since it is that call which waits for it.
  JSInfoDock.initCallback([record('dapages', ''), record('dasecretenable', '0'), record('dasecret', '')], 0)
  expect(await loading).toBe(true)

  invoke.mockResolvedValue({ code: 0 })
  // In turn: nothing filled in, a title of blanks only, and an address without a scheme.
  for (const typed of [{}, { title: ' ' }, { title: 'a', url: 'shop' }])
    expect(await savePage({ ...newPage(), ...typed })).toHaveProperty('field')
  await savePage({
    ...newPage(),
    title: 'Order list',
    url: 'http://shop:80/ a',
    modules: [5, 1],
    params: [],
  })
  const [page] = dockedPages()
  // Blanks are gone from the title and the address, the modules are sorted, and the new page is
  // switched on.
  expect(page).toMatchObject({ title: 'Orderlist', url: 'http://shop:80/a', modules: [1, 5], state: 1 })

  invoke.mockResolvedValue({ code: 1001 })
  togglePage(page!)
  // The switch shows as off at once, before the refusal arrives; then the stored state, 1, has to
  // come back.
  expect(dockedPages()[0]!.state).toBe(0)
  await vi.waitFor(() => expect(dockedPages()[0]!.state).toBe(1))
})
