/*
 * Checks how markup reads as lines of words, and that typed text survives becoming markup.
 */
import { expect, it } from 'vitest'
import { listedMarkup, plainAsMarkup } from '../plainAsMarkup'
import { decoded, linesOf } from './markupWords'

// References are decoded once, so "&amp;lt;" ends as "&lt;"; 1114112 is one above 0x10ffff and
// becomes U+FFFD.
it.each([
  ['<p>Size &lt; 3 &amp; &nbsp;R&reg;</p>', 'Size < 3 &  R®'],
  ['a<br>b<div>c<br></div><p><br></p><li>d</li>', 'a\nb\nc\n\nd'],
  ['<div> <p>a <b>b</b></p></div>c<ul> <li>d</li>\n<li>e</li></ul>', 'a b\n\nc \nd\n\ne'],
  ['沙发宽<2米，深>90厘米 <b>&amp;lt;L&gt;</b>', '沙发宽<2米，深>90厘米 &lt;L>'],
  ['<!-- no --><img src="a.png">&#39;&#x1F600;&#160;&unknown;&#1114112;', "[IMG]'😀 &unknown;\ufffd"],
])('reads %s', (markup, words) => expect(linesOf(markup, '[IMG]')).toBe(words))

it('gives back what was typed', () => {
  const typed = '<L> &lt; &#60; &copy; AT&T </3 <!x 1<2>0 &'
  expect([linesOf(plainAsMarkup(typed)), decoded(plainAsMarkup(typed))]).toEqual([typed, typed])
})

it('keeps lines apart in a list, which has one', () => {
  // A blank goes before a block that follows words, and the bare "<" is escaped.
  expect(listedMarkup('One<div><b>Two</b><p>3 < 4</p>')).toBe('One <div><b>Two</b> <p>3 &lt; 4</p>')
})
