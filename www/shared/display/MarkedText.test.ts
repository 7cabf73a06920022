/*
 * Mounts the component on a detached element and checks its text and its marks.
 */
import { createApp, h } from 'vue'
import { expect, it } from 'vitest'
import MarkedText from './MarkedText.vue'

it('marks what was found as it is written, and nothing else becomes markup', () => {
  const place = document.createElement('div')
  // Plus signs are operators in a regular expression, so the word must be matched literally, yet
  // without regard to case.
  createApp(() => h(MarkedText, { text: 'C++ or <b>c++</b>?', word: 'c++' })).mount(place)
  expect(place.textContent).toBe('C++ or <b>c++</b>?')
  expect([...place.querySelectorAll('mark')].map((mark) => mark.textContent)).toEqual(['C++', 'c++'])
})
