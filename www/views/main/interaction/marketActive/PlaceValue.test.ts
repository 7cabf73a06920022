/*
 * Mounts the place control with one value at a time and expects its text to contain that value,
 * '火星' included.
 */
import { expect, it } from 'vitest'
import { createApp, h } from 'vue'
import PlaceValue from './PlaceValue.vue'

it.each(['中国', '越南', '广东省', '深圳市', '上海', '火星'])(
  'shows %s, wherever it stands among the places',
  (place) => {
    const root = document.createElement('div')
    const app = createApp(() => h(PlaceValue, { modelValue: place }))
    app.mount(root)
    expect(root.textContent).toContain(place)
    app.unmount()
  },
)
