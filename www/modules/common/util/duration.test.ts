/*
 * Pins the border at 60, which seconds and minutes must exceed before they split, and digits given
 * as text.
 */
import { beforeAll, expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { formatSeconds } from './duration'

beforeAll(() => Main_MultiLang.load('cn'))

it.each([
  [0, '0秒'],
  [60, '60秒'],
  [61, '1分1秒'],
  [3600, '60分0秒'],
  [3725, '1小时2分5秒'],
  ['7200', '2小时0秒'],
])('writes %s seconds as %s', (seconds, text) => expect(formatSeconds(seconds)).toBe(text))
