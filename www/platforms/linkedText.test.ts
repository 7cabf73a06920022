/*
 * Checks how a reply's markup becomes a flat list of text parts: where lines break, what pressing
 * each link does, and how typed addresses become pressable. Joining the parts' texts must give
 * back the text with its line breaks.
 */
import { expect, it } from 'vitest'
import { introductionLink, keywordLink, programLink, webLink } from '@/contract/replyLinks'
import { linkedText } from './linkedText'

it.each([
  ['one<div>two</div><div><br></div><div>three</div>', 'one\ntwo\n\nthree'],
  ['<div>one<br></div>two &amp; <b onclick="x()">three</b>', 'one\ntwo & three'],
])('keeps the lines of %s', (markup, lines) => {
  // In the first row the empty div adds a second break to the one pending after "two", hence two
  // newlines before "three". The break after "three" is dropped, since breaks are only written
  // ahead of further text.
  const text = linkedText(markup).map((part) => part.text)
  expect(text.join('')).toBe(lines)
})

it('knows what each link of a reply does', () => {
  const links = [
    webLink('shop', 'https://x.test/?a=1&b="2"'),
    keywordLink('sales', 'a&b'),
    programLink('order', 'wx1', 'pages/a?b=1&c=2'),
    introductionLink('me', 'wx1'),
    webLink('nothing', 'javascript:alert(1)'),
  ]
  expect(linkedText(links.join(''))).toEqual([
    { text: 'shop', address: 'https://x.test/?a=1&b="2"' },
    { text: 'sales', keyword: 'a&b' },
    { text: 'order', program: { appid: 'wx1', path: 'pages/a?b=1&c=2' } },
    { text: 'me', introduces: true },
    { text: 'nothing' },
  ])
})

it('lets people press an address that an agent typed, once', () => {
  const link = webLink('https://x.test/a', 'https://x.test/a')
  expect(linkedText(`See https://x.test/?a=1&amp;b=2.\n${link}`)).toEqual([
    { text: 'See ' },
    { text: 'https://x.test/?a=1&b=2', address: 'https://x.test/?a=1&b=2' },
    { text: '.\n' },
    { text: 'https://x.test/a', address: 'https://x.test/a' },
  ])
})
