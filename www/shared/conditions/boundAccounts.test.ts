/*
 * Checks that a stored account rule is put into words with the accounts' present names once the
 * channel's list has arrived from a stubbed transport.
 */
import { beforeAll, expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { MatchRule } from '@/contract/rules/matchRules'
import { Main_MultiLang } from '@/www/i18n/main'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { useTransport } from '@/www/common/requests/api'
import { ruleWords } from './matchRules'

beforeAll(() => Promise.all([Main_MultiLang.load('en'), AIRobot_MultiLang.load('en')]))

it('names the accounts of a rule as they are called now, and tells which were deleted', async () => {
  const renamed = { kind: accessway.line, appid: 'shop', appname: 'Shop on Main Street' }
  useTransport({ invoke: async () => ({ error_code: 0, data: { list: [renamed] } }), send: () => {} })
  const stored = [
    { appid: 'shop', appname: 'Shop' },
    { appid: 'outlet', appname: 'Outlet' },
  ]
  const value = JSON.stringify(stored)
  const rule: MatchRule = { match_type: 0, option: 2, sub_type: accessway.line, value }
  // The first call starts the request and returns the stored names, so polling repeats it until
  // the answer is in. Then `shop` takes its listed name, and `outlet`, absent from the list, is
  // marked as deleted.
  await expect.poll(() => ruleWords(rule).value).toBe('Shop on Main Street,Outlet (deleted account)')
})
