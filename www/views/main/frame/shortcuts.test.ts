/*
 * Drives the hot keys with real keydown events, after `commonInit` has attached the listeners once
 * for all tests. The handlers published under `JSChat` report to a single mock, and `press`
 * returns the name that ran together with whether the browser's own action was prevented. The last
 * two tests turn to the `shortcuts` store itself, including what it reads back after a fresh load.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import type { UserSetting } from '@/contract/sharedConfig'
import { publish } from '@/www/common/requests/api'
import { addScreencut, clearPastedFiles } from '@/www/views/main/chat/input/pastedFiles'
import { mergeConfig } from '@/www/shared/config/config'
import { useOverPage } from '@/www/shared/dialogs/openDialogs'
import { shortcuts } from '@/www/shared/replyBox/shortcuts'
import { commonInit } from './hotKeys'

const names = ['hotKey_PreviousChat', 'hotKey_NextChat', 'hotKey_UnreadSwitch', 'hotKey_EndChat']
const ran = vi.fn()

beforeAll(() => {
  publish('JSChat', Object.fromEntries(names.map((name) => [name, () => ran(name)])))
  mergeConfig({ UserSetting: { unreadSwitchShortCut: 'Ctrl+W', endChatShortCut: 'Ctrl+1' } as UserSetting })
  commonInit()
})
beforeEach(() => void ran.mockReset())

function press(key: string, held: KeyboardEventInit = { ctrlKey: true }) {
  // Without `bubbles` the event would never get from the body to the listeners on the document;
  // without `cancelable`, `defaultPrevented` would stay false.
  const event = new KeyboardEvent('keydown', { key, ...held, bubbles: true, cancelable: true })
  document.body.dispatchEvent(event)
  return [ran.mock.calls[0]?.[0], event.defaultPrevented]
}

it.each([
  ['ArrowUp', 'hotKey_PreviousChat'],
  ['ArrowDown', 'hotKey_NextChat'],
  ['w', 'hotKey_UnreadSwitch'],
  ['1', 'hotKey_EndChat'],
])('Ctrl and %s run %s and nothing else', (key, name) => {
  expect(press(key)).toEqual([name, true])
})

// With Shift held only the search key is compared, so Ctrl+Shift+W doesn't count as Ctrl+W.
it.each([
  ['a', { ctrlKey: true }],
  ['J', { ctrlKey: true }],
  ['W', { ctrlKey: true, shiftKey: true }],
  ['w', {}],
])('leaves %s with %o to the page', (key, held) => {
  expect(press(key, held)).toEqual([undefined, false])
})

it('keeps its keys from the browser and the conversation alone while something lies over the page', () => {
  const over = effectScope()
  // The scope stands in for a component: stopping it ends the cover, and the same key runs again.
  over.run(() => useOverPage(ref(true)))
  // The key is prevented although nothing runs, because `runHotKey` prevents it before it looks
  // for a cover.
  expect(press('w')).toEqual([undefined, true])
  over.stop()
  expect(press('w')).toEqual(['hotKey_UnreadSwitch', true])
})

it('asks before the page goes with files that wait in a conversation', () => {
  const asks = () => {
    // Both ways out are tried: the reload key and the page's own unloading.
    const leaving = new Event('beforeunload', { cancelable: true })
    dispatchEvent(leaving)
    return [press('F5', {})[1], leaving.defaultPrevented]
  }
  expect(asks()).toEqual([false, false])
  addScreencut('data:image/png;base64,AA==')
  expect(asks()).toEqual([true, true])
  clearPastedFiles()
  expect(asks()).toEqual([false, false])
})

it('goes on after a hot key that fails', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue()
  // The mock notes the call before it throws, so the name is still reported.
  ran.mockImplementation(() => {
    throw new Error('no conversation')
  })
  expect(press('w')).toEqual(['hotKey_UnreadSwitch', true])
  expect(error).toHaveBeenCalledWith(new Error('no conversation'))
})

it('lets the agent choose the key that sends, and nothing else', () => {
  vi.spyOn(console, 'error').mockReturnValue()
  expect(shortcuts.set('send', 1)).toBe(true)
  expect([shortcuts.set('send', 2), shortcuts.set('search', 0)]).toEqual([false, false])
  expect(shortcuts.getAll()).toMatchObject({ send: 1, endchat: 'Ctrl+1', search: 'Ctrl+Shift+F' })
})

it('follows the stored key after the next start', async () => {
  shortcuts.set('send', 1)
  // Makes the next import a new instance, as after a restart: it has the default 0 until `init`
  // reads the stored 1.
  vi.resetModules()
  const { shortcuts: next } = await import('@/www/shared/replyBox/shortcuts')
  expect(next.get('send')).toBe(0)
  next.init()
  expect(next.get('send')).toBe(1)
})
