/*
 * Checks against the real main table that a counted noun turns singular in English only when its
 * value is exactly 1.
 */
import { expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'

it('speaks of one in English where there is one', async () => {
  await Main_MultiLang.load('en')
  const { getLngStr } = Main_MultiLang
  expect([1, 2, 11].map((count) => getLngStr('newchattip', count))).toEqual([
    'New 1 conversation',
    'New 2 conversations',
    'New 11 conversations',
  ])
  expect([getLngStr('newwaittip', 1), getLngStr('total', 1), getLngStr('newmsgtip', '1')]).toEqual([
    'Received 1 conversation request',
    'Total 1 item',
    'Received 1 message from guests',
  ])
  // The `getLngStr` taken out above reads the table's current texts, so after this load it answers
  // in Chinese.
  await Main_MultiLang.load('cn')
  expect(getLngStr('total', 1)).toBe('共1条')
})
