/*
 * Checks which sentence `problemIn` gives for one answer, with the wording taken from the English
 * texts, loaded first.
 */
import { beforeAll, expect, it } from 'vitest'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { problemIn } from './telling'

beforeAll(() => Visitor_MultiLang.load('en'))

const field = (key: string, must = false) => ({ key, title: key, kind: 0, must, items: [] })

it.each([
  ['phone', '', 'Please fill in: phone'],
  ['phone', 'abc', 'Please check: phone'],
  ['phone', '138 1234 567', 'Please check: phone'],
  ['phone', '+1 503 555 01', 'Please check: phone'],
  ['phone', '503 555 01', 'Please check: phone'],
  ['phone', '0571 8 6', 'Please check: phone'],
  ['phone', '138 1234 5678', ''],
  ['phone', '(020) 7946-0958', ''],
  ['phone', '+49 151/2345 6789', ''],
  ['phone', '0912.345.678', ''],
  ['email', '', ''],
  ['email', 'omar@', 'Please check: email'],
  ['email', 'omar+sofa@post.example', ''],
])('asked for %s, "%s" leaves to put right: "%s"', (key, given, problem) => {
  // The phone is a must only in its own rows. In the email rows its absence would otherwise be
  // reported first and hide the result for the email.
  expect(problemIn([field('phone', key === 'phone'), field('email')], { [key]: given })).toBe(problem)
})
