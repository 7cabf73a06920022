/*
 * Checks both duration writers, whose unit words come from the language loaded beforehand. They
 * differ at full units: 3600 stays 60分 in one and becomes 1小时 in the other.
 */
import { beforeAll, expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { convertSecondsToTime, formatSeconds } from './duration'

beforeAll(() => Main_MultiLang.load('cn'))

it.each([
  [0, '0秒'],
  [60, '60秒'],
  [61, '1分1秒'],
  [3600, '60分0秒'],
  [3725, '1小时2分5秒'],
  ['7200', '2小时0秒'],
])('writes %s seconds as %s', (seconds, text) => expect(formatSeconds(seconds)).toBe(text))

it.each([
  [90_061, '1天 1小时 1分 1秒'],
  [3_600, '1小时 0秒'],
  [59, '59秒'],
])('writes %s seconds of a report as %s', (seconds, text) => expect(convertSecondsToTime(seconds)).toBe(text))

it('writes units in the language of the page', async () => {
  // Nothing here loads Chinese again, so cases expecting it must run earlier.
  await Main_MultiLang.load('en')
  expect(convertSecondsToTime(90_061)).toBe('1d 1h 1min 1s')
  expect(formatSeconds(3_725)).toBe('1h 2min 5s')
})
