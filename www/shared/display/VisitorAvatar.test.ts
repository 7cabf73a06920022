/*
 * Follows one mounted avatar through a picture that fails to load and then a new address, with the
 * visitor changed in place.
 */
import { createApp, h, nextTick, reactive } from 'vue'
import { expect, it } from 'vitest'
import VisitorAvatar from './VisitorAvatar.vue'

it('falls back to the channel when the own picture is gone', async () => {
  const visitor = reactive({ accessway: 113, avatar: 'https://x.test/a.png' })
  const place = document.createElement('div')
  createApp({ render: () => h(VisitorAvatar, { visitor }) }).mount(place)
  const image = place.querySelector('img')!

  // The failure is dispatched by hand, so the test needs no network.
  image.dispatchEvent(new Event('error'))
  await nextTick()
  expect(image.getAttribute('src')).toContain('whatsapp.png')

  // An earlier failure must not stick: a new address gets its own try.
  visitor.avatar = 'https://x.test/b.png'
  await nextTick()
  expect(image.getAttribute('src')).toBe('https://x.test/b.png')
  expect(place.querySelector('svg title')?.textContent).toBe('WhatsApp')
})
