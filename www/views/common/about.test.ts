/*
 * Mounts the about box once per platform and checks its buttons, what their clicks send and how it
 * looks without focus.
 */
import { createApp, nextTick } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { About_MultiLang } from '@/www/i18n/common'
import { JSAbout } from '@/www/common/about'
import { useTransport } from '@/www/common/requests/api'
import AboutBox from './AboutBox.vue'

// Keys are the button labels in page order, values the codes their clicks send.
it.each([
  ['win32', { 关闭: '3' }],
  ['darwin', { 关闭: '3', 最小化: '1', 最大化: '2' }],
  ['linux', {}],
])('has the window buttons of %s, also when the host does not answer', async (platform, codes) => {
  const send = vi.fn()
  // Every call to the host fails here, so `bind` has to settle without an answer.
  useTransport({ send, invoke: () => Promise.reject(new Error('The host refused the call')) })
  await About_MultiLang.load('cn')
  JSAbout.platform = platform
  await JSAbout.bind()
  const page = document.createElement('div')
  const app = createApp(AboutBox)
  app.mount(page)
  onTestFinished(() => app.unmount())

  const buttons = [...page.querySelectorAll('button')]
  for (const button of buttons) button.click()
  expect(buttons.map((button) => button.getAttribute('aria-label'))).toEqual(Object.keys(codes))
  expect(send.mock.calls).toEqual(Object.values(codes).map((code) => ['hostAbout', 'setWindowState', code]))

  JSAbout.onWindowBlur()
  // Vue updates the page asynchronously.
  await nextTick()
  expect(page.querySelectorAll('.inactive')).toHaveLength(platform === 'darwin' ? 1 : 0)
  // The cases share `JSAbout`, so the focus is given back.
  JSAbout.onWindowFocus()
})
