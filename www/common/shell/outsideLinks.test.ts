/*
 * Clicks a web link and a fragment link inside an element that stops clicks, and checks what
 * reaches the host.
 */
import { expect, it, vi } from 'vitest'
import { api } from '@/www/common/requests/api'
import { openLinksOutside } from './outsideLinks'

it('opens links outside, also where a drawer keeps clicks to itself', () => {
  const opened = vi.spyOn(api, 'send').mockImplementation(() => undefined)
  openLinksOutside()
  document.body.innerHTML = '<div><a href="https://shop.test/">Shop</a><a href="#top">Top</a></div>'
  // Bubbling ends here, so a listener on document that didn't capture would hear neither click.
  document.querySelector('div')!.addEventListener('click', (event) => event.stopPropagation())
  for (const link of document.querySelectorAll('a')) link.click()
  expect(opened.mock.calls).toEqual([['hostMain', 'openURL', 'https://shop.test/']])
})
