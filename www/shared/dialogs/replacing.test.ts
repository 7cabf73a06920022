/*
 * Compares one record before and after a colleague's edit and pins down which of its texts are
 * handed on.
 */
import { expect, it } from 'vitest'
import { writtenSince } from './replacing'

it('shows what a colleague has written, but no codes, addresses or stored records', () => {
  const before = { title: '质保', kind: '1', answers: [{ type: '2', text: '三年' }], note: 'as before' }
  // The rule contains a blank, so only its opening brace keeps it out; the unchanged note drops
  // out as already known.
  const now = {
    ...before,
    kind: '3',
    colour: '#A5673F',
    picture: 'https://x.test/a.png',
    rule: '{"of": "all"}',
    answers: [{ type: '4', text: '<p>Five&nbsp;years</p>' }],
    reason: '五年',
  }
  expect(writtenSince(before, now)).toBe('Five years\n\n五年')
})
