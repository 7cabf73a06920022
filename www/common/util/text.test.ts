/*
 * Checks the helpers for messages as `common` exports them: markup turned to text, links, lengths,
 * sizes, colours, emoji and shortcuts. Most cases are pure input and output; the message id and
 * the shortcuts also depend on the platform, so `Math.random` and the user agent are mocked there.
 */
import { describe, expect, it, vi } from 'vitest'
import * as common from './common'

describe('markup to text', () => {
  it('makes one line for a list', () => {
    // Pipes directly before a line break vanish with it, and the lone "<" comes out escaped.
    expect(common.clearHtmlTag(' <p>a|||\nb&nbsp;c</p>\n1 < 2 ')).toBe('ab c1 &lt; 2')
  })

  it.each([
    ['a &lt; b', 'a  b'],
    ['<p>&quot;Hi&quot;</p>\n  <b>&amp;lt;&copy;&#8364;</b>', '"Hi"©'],
    ['one\ntwo<!-- rest', 'one\ntwo'],
    ['a<script>go()</script>b-->', 'ab'],
  ])('makes text for an input box of %s', (markup, text) => {
    // References are decoded before the last "<" and ">" are dropped, so `&lt;` leaves just its
    // two spaces. `&amp;lt;` decodes twice and goes the same way, and `&#8364;`, which has no
    // entry in the table, is deleted.
    expect(common.htmlToTxt(markup)).toBe(text)
  })

  it('reduces what a word processor copies', () => {
    // The comment and the style block must go first, because the empty paragraph is dropped only
    // at the very start of the text. Each heading, paragraph and div then turns into a leading
    // `<br/>`, and the first of these is cut.
    const copied =
      '<!-- x --><style>p{}</style><p>&nbsp;</p><h1 class="MsoTitle">A</h1>\r\n<p style="x"><span>B</span></p>' +
      '<div><br></div><div><img src="c"></div>'
    expect(common.cleanPastedHTML(copied)).toBe('A<br/>B<br/><br/><img src="c">')
  })
})

it('makes links only of addresses outside links and tags', () => {
  const link = (target: string, text: string) =>
    `<a data-href="${target}" href="${target}" target="_blank">${text}</a>`
  const kept = '<a href="http://a.cn">www.a.cn</a>, <img src="http://b.cn">'
  // The closing bracket and `&nbsp;` end an address, and one without a scheme gets https while its
  // capitals stay.
  expect(common.replaceUrlToLink(`${kept} (www.C.cn/1). <a ftp://d.cn&nbsp;x`)).toBe(
    `${kept} (${link('https://www.C.cn/1', 'www.C.cn/1')}). <a ${link('ftp://d.cn', 'ftp://d.cn')}&nbsp;x`,
  )
})

it.each([
  ['ab', 1],
  ['abc', 2],
  ['中文', 2],
  ['😀', 2],
  [undefined, 0],
])('counts %s as %i', (text, length) => {
  // The emoji is two code units, both above 255, so it counts (2 + 2) / 2 = 2.
  expect(common.countTxtLength(text)).toBe(length)
})

it.each([
  [0, 'unknown'],
  [1, '1KB'],
  [1536, '2KB'],
  [1.5 * 1024 ** 2, '1.5MB'],
  [1024 ** 3, '1GB'],
])('writes %i bytes as %s', (bytes, size) => {
  // 1024 ** 3 bytes are exactly 1024 MB, the first size written in GB.
  expect(common.convertToFileSize(bytes)).toBe(size)
})

it('writes colours and message ids', () => {
  expect(['rgb(255, 0,16)', '#ff0010', 'rgba(0, 0, 0, 0)', ''].map(common.rgbToHex)).toEqual([
    '#ff0010',
    '#FF0010',
    'rgba(0, 0, 0, 0)',
    '',
  ])
  // Fixes a single draw, so that the otherwise random id can be compared.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.000001)
  expect(common.getGuid()).toBe('600000100000')
})

it('knows a message that is one emoji', () => {
  // The heart fails because an invisible variation selector follows it as a second character.
  expect([' 😀 ', '☺', '😀😀', '😀a', '❤️', ''].filter(common.isSingleEmoji)).toEqual([' 😀 ', '☺'])
})

describe('shortcuts', () => {
  const press = (system: string, keys: string) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(system)
    const held = keys.split('+')
    const key = held.pop()!
    // Capital letters have the same character code as key code, K being 75; only the other keys
    // need the table.
    const code = { Pad1: 97, Shift: 16, F5: 116 }[key] ?? key.charCodeAt(0)
    return common.getShortcut({
      key,
      keyCode: code,
      altKey: held.includes('Alt'),
      ctrlKey: held.includes('Ctrl'),
      metaKey: held.includes('Meta'),
      shiftKey: held.includes('Shift'),
    })
  }

  it.each([
    ['Windows NT', 'Ctrl+Shift+K', 'Ctrl+Shift+K'],
    ['Windows NT', 'Shift+K', ''],
    ['Windows NT', 'K', ''],
    ['Windows NT', 'Ctrl+C', ''],
    ['Windows NT', 'Alt+C', 'Alt+C'],
    ['Windows NT', 'Ctrl+F5', 'Ctrl+F5'],
    ['Windows NT', 'Ctrl+Pad1', 'Ctrl+1'],
    ['Windows NT', 'Ctrl+Shift', ''],
    ['Windows NT', 'Meta+K', ''],
    ['Mac OS X', 'Meta+K', 'Meta+K'],
    ['Mac OS X', 'Ctrl+K', ''],
  ])('on %s, %s gives "%s"', (system, keys, shortcut) => {
    expect(press(system, keys)).toBe(shortcut)
  })
})
