/*
 * Checks that reworded() changes the markup just where the plain text was changed, and gives
 * undefined where a link or a block's tags would be lost with the words.
 */
import { expect, it } from 'vitest'
import { msgType } from '@/contract/enums'
import { message } from '@/www/shared/messages/testing'
import { textOf } from '@/www/shared/messages/plainText'
import { reworded } from './rewording'

/**
 * Each word that the cases replace occurs once in here, because replace() with a string changes
 * only the first match, in the text and in the expected markup alike.
 */
const rich =
  '<p>See <a href="https://x.cn">our sofa</a> &amp; more</p><ul><li><b>Oak</b></li><li>Pine</li></ul><img src="a.png">'

it.each([
  ['a plain text', 'old <br>words', 'old \nwords', 'new <L>', 'new &lt;L>'],
  ['a word in a line', rich, 'more', 'less', rich.replace('more', 'less')],
  ['a sign that is written as a reference', rich, '&', '<b', rich.replace('&amp;', '&lt;b')],
  ['a word with looks', rich, 'Oak', 'Ash', rich.replace('Oak', 'Ash')],
  ['words that are added at the end', rich, 'Pine', 'Pine and\nash', rich.replace('Pine', 'Pine and<br>ash')],
  ['words before a line', rich, 'Pine', 'No Pine', rich.replace('Pine', 'No Pine')],
  ['a line behind one without a block', 'One<div>Two</div>', '\nTwo', '\nThree', 'One<div>Three</div>'],
  ['nothing', rich, '', '', rich],
  ['a part with a link in it', rich, 'See our sofa & more', 'Nothing', undefined],
  ['two lines', rich, 'Oak\nPine', 'None', undefined],
])('changes %s and leaves the rest as it is', (_what, markup, words, instead, expected) => {
  // The new text is made from textOf(), the same reading that reworded() compares its pieces with.
  const said = message('a', 1, { msgtype: msgType.operatormsg, content: JSON.stringify({ content: markup }) })
  expect(
    reworded(
      said,
      textOf(said).replace(words, () => instead),
    ),
  ).toBe(expected)
})
