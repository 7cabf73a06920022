/*
 * Mounts a real chat preview in the page and checks that typed markup stays visible as text while
 * no WebSocket is ever constructed.
 */
import { expect, it, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import ChatPreview from './ChatPreview.vue'

it('shows a typed text as it is, and opens no line to the service', async () => {
  const open = vi.fn()
  vi.stubGlobal('WebSocket', open)
  await Main_MultiLang.load('en')
  const place = document.body.appendChild(document.createElement('div'))
  const messages = [{ from: 'company' as const, text: 'Less than <b>5</b>\n& more' }]
  createApp(() => h(ChatPreview, { messages, colour: '#F8B823' })).mount(place)
  await vi.waitFor(() => expect(place.querySelector('.text')).toBeTruthy())
  // A br adds nothing to textContent, so the newline vanishes here and is checked as an element
  // next.
  expect(place.querySelector('.text')!.textContent).toBe('Less than <b>5</b>& more')
  expect(place.querySelector('.text br')).toBeTruthy()

  // Regaining the network must not open a line either.
  window.dispatchEvent(new Event('online'))
  await nextTick()
  expect(open).not.toHaveBeenCalled()
})
