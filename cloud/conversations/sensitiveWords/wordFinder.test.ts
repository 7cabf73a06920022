/*
 * Checks what WordFinder finds in a text, in the order of where the finds begin.
 */
import { expect, it } from 'vitest'
import { WordFinder } from './wordFinder'

// Each row holds a title, the words, a text and the expected finds. In "ababa" they begin at 0, 1
// and 2 and overlap.
it.each([
  ['words that overlap', ['aba', 'bab'], 'ababa', ['aba', 'bab', 'aba']],
  ['any case, behind a sign that grows in lower case', ['damn'], 'İ DaMN', ['DaMN']],
  ['signs of a pattern as they are', ['a-b', 'a\\d'], 'a-b a1 a\\D', ['a-b', 'a\\D']],
  [
    'words cut apart by signs that nobody sees',
    ['refund', '❤️'],
    're\xadfu\u200bnd ❤',
    ['re\xadfu\u200bnd', '❤'],
  ],
  [
    'what reads like a word, and no sign that only holds its letters',
    ['refund', 'tm', 'chó'],
    'ｒｅＦｕｎｄ 𝐫𝐞𝐟𝐮𝐧𝐝 ref\u{e0061}und cho\u0301 Sofa™ １㎏',
    ['ｒｅＦｕｎｄ', '𝐫𝐞𝐟𝐮𝐧𝐝', 'ref\u{e0061}und', 'cho\u0301'],
  ],
  [
    'Vietnamese words, but no parts of others',
    ['chó', 'ngu', 'đảo'],
    'Chị Nguyễn nhanh chóng nói: đồ CHÓ ngu, đồchó, nguoi lừa đảo',
    ['CHÓ', 'ngu', 'chó', 'đảo'],
  ],
  ['parts of words of other languages', ['damn', 'ass'], 'goddamned class', ['damn', 'ass']],
  ['longer words beside shorter ones', ['笨', '笨蛋'], '大笨蛋', ['笨', '笨蛋']],
])('finds %s', (_what, words, text, found) => {
  // Cut from the text as written, so case, unseen signs and wide letters show that the places fit
  // the original.
  expect([...new WordFinder(words).find(text)].map(([from, to]) => text.slice(from, to))).toEqual(found)
})
