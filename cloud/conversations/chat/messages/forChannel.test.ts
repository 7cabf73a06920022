/*
 * Checks `forChannel` with one text message per case, which carries a single button. Each case
 * names a channel, the markup and the words or picture addresses expected from the parts, in their
 * order.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { forChannel } from './forChannel'

const { web, telegram, mp } = accessway
const map = '<p>See the <a class="x" href="https://x.test/?a=1&amp;b=2">map</a>, or ask.</p><p>Bye</p>'
const chair = '<img alt="" src="https://x.test/chair.png">'

// In the case of a linked picture, the picture is first moved before its link. The split then
// gives an empty text, which is left out, and a link without words, of which only the address
// remains.
it.each([
  [web, map + chair, [map + chair]],
  [mp, map, [map]],
  [telegram, '<b>Hi</b> &lt;you>', ['<b>Hi</b> &lt;you>']],
  [telegram, map, ['See the map (https://x.test/?a=1&b=2), or ask.\nBye']],
  [
    telegram,
    '<a href="https://x.test">https://x.test</a> <a href="javascript:x()">or</a>',
    ['https://x.test or'],
  ],
  [telegram, `<p>${chair}<br></p>`, ['https://x.test/chair.png']],
  [telegram, `<p>One</p>${chair}<p>Two</p>`, ['One', 'https://x.test/chair.png', 'Two']],
  [telegram, `<a href="https://x.test">${chair}</a>`, ['https://x.test/chair.png', 'https://x.test']],
  [
    mp,
    `<a href="https://x.test">One</a>${chair}`,
    ['<a href="https://x.test">One</a>', 'https://x.test/chair.png'],
  ],
])('brings customers of channel %i all that %s says', (channel, content, told) => {
  // The button must come once and on the last part: three parts expect the counts 0, 0, 1.
  const buttons = [{ id: 0, title: 'OK', style_type: 0 as const, style_color: '' }]
  const parts = forChannel(channel, { contenttype: 0, content: { content }, extra: { buttons } })
  const words = parts.map((part) => Object.values(part.content)[0] as string)
  expect(words).toEqual(told)
  expect(parts.map(({ extra }) => extra?.buttons?.length ?? 0)).toEqual([...told.slice(1).map(() => 0), 1])
})
