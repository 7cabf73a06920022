/*
 * Checks which address entries `refuseEntry` takes beside two that are there already, and which
 * text it gives for the rest.
 */
import { beforeAll, expect, it } from 'vitest'
import { Settings_loginlim_MultiLang } from '@/www/i18n/main/settings/security/loginrestrictions'
import { refuseEntry } from './JSLoginRestrictions'

// The expected texts are the Chinese ones, so their table has to be loaded before the first case
// runs.
beforeAll(() => Settings_loginlim_MultiLang.load('cn'))

const there = [
  { ipstart: '1.2.3.4', ipend: '1.2.3.4' },
  { ipstart: '10.1.1.1', ipend: '10.1.1.9' },
]

// Segments are compared as text, which is why '10.1.1' and '010.1.1' count as different.
it.each([
  ['010.1.1.1', '010.1.1.1', undefined],
  ['1.2.3.45', '1.2.3.45', undefined],
  ['10.1.1.9', '10.1.1.1', undefined],
  ['1.2.3', '1.2.3', 'IP地址格式不正确'],
  ['192.168.1.300', '192.168.1.300', 'IP地址格式不正确'],
  ['10.1.1.1', '', 'IP地址格式不正确'],
  ['10.1.1.1', '010.1.1.9', 'IP段不一致'],
  ['1.2.3.4', '1.2.3.4', '已添加过此ip段'],
  ['10.1.1.1', '10.1.1.9', '已添加过此ip段'],
])('takes the addresses from %s to %s, or says what is wrong: %s', (ipstart, ipend, text) =>
  expect(refuseEntry({ ipstart, ipend }, there)?.text).toBe(text),
)
