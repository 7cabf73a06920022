import { watchEffect } from 'vue'
import { recall, remember } from './memory'
import { themeStyle } from '../common/colours'
import type { VisitorChat } from './visitorChat'

/** Until the company's colour is known the head has none. */
const plain = { '--page': 'var(--surface)', '--head': 'var(--surface)', '--head-text': 'var(--text)' }

/** Draws the page in the colour of its widget; who comes again sees it from the start. */
export function showLook({ view }: VisitorChat): void {
  const name = `colour ${new URLSearchParams(location.search).get('appid') ?? ''}`
  const known = recall<string>(name)
  const bar = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')
  watchEffect(() => {
    const colour = view.look?.colour ?? known
    for (const [part, value] of Object.entries(colour ? themeStyle(colour) : plain))
      document.documentElement.style.setProperty(part, value)
    if (!view.look) return
    remember(name, colour)
    if (bar) bar.content = `color-mix(in srgb, ${colour} 30%, #fff)`
  })
}
