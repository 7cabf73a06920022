/*
 * Checks how Markdown from a model becomes message markup or plain text, and how its thoughts are
 * cut off.
 */
import { expect, it } from 'vitest'
import { withoutThoughts } from './asking'
import { markdownAsMarkup, withoutAddedMarks } from './markdown'

it.each([
  ['__注意：__ _七天_内 ~~299~~ 199', '<b>注意：</b> 七天内 <s>299</s> 199'],
  ['尺寸<br>2*3 米', '尺寸\n2*3 米'],
  ['| a | b |\n| :- | :-: |\n| 1 | 2 |', 'a | b\n1 | 2'],
  ['- [x] 已付款\n- [ ] 发货', '• 已付款\n• 发货'],
  ['[客服](tel:400-800) <https://a.test/_x_>', '客服 400-800 https://a.test/_x_'],
  ['a_b_c@a.test, \\*Sale\\*, 5 \\> 3', 'a_b_c@a.test, *Sale*, 5 > 3'],
])('shows %j of a model without its signs', (said, shown) => {
  expect(markdownAsMarkup(said)).toBe(shown)
})

// Signs stay when the source has the same kind: bold in `**特价**` keeps `**Sale**`. Without such a
// source, headings and bold lose their signs and get no tags.
it.each([
  ['**Hello**, dear _customer_', '您好', 'Hello, dear customer'],
  ['**Sale** 2*3', '**特价** 2*3', '**Sale** 2*3'],
  ['## Summary\n- paid\n- sent', 'x', 'Summary\n• paid\n• sent'],
])('takes from %j the signs that the model has added', (said, source, plain) => {
  expect(withoutAddedMarks(said, source)).toBe(plain)
})

// The last row has a closing tag without an opening one.
it.each(['<thought>Hm.</thought>Hi', '◁think▷Hm.◁/think▷Hi', 'Hm.</reasoning>\nHi'])(
  'keeps the thoughts in %j to itself',
  (said) => expect(withoutThoughts(said)).toBe('Hi'),
)
