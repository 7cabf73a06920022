/*
 * Checks that `leadOf` adds the customer's phone only if no answer already holds the same number
 * in another spelling.
 */
import { expect, it } from 'vitest'
import { contentType } from '@/contract/enums'
import { leadOf } from './leads'

it('names a number once, as it was filled in, whatever country the record has before it', () => {
  // The rows are turned into JSON twice because `answersIn` parses twice.
  const filledIn = (...values: string[]) => {
    const rows = values.map((value) => ({ title: 'Call', value, field: '' }))
    return { contenttype: contentType.form, content: JSON.stringify({ content: JSON.stringify(rows) }) }
  }
  const customer = (phone: string) => ({ phone, weixin: '', qq: '', email: 'ann@example.com' })
  const numbers = (typed: string, known: string) =>
    leadOf([filledIn('Ann', typed)], customer(known)).map(({ value }) => value)
  for (const [typed, known] of [
    ['206-555-0188', '+12065550188'],
    ['+1 206 555 0188', '206-555-0188'],
    ['138 0013 8000', '13800138000'],
  ] as const)
    expect(numbers(typed, known)).toEqual(['Ann', typed, 'ann@example.com'])
  expect(numbers('206-555-0188', '+12065550199')).toHaveLength(4)
  // A value with letters is compared as a whole, so the number inside it does not count as known.
  expect(numbers('Please call 206-555-0188', '+12065550188')).toHaveLength(4)
})
