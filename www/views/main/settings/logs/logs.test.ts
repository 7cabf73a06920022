/*
 * Checks the wording of operation records and the queries that both logs build from the chips.
 * These functions are called directly, without a host or a transport.
 */
import { beforeAll, expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_records_MultiLang } from '@/www/i18n/main/settings/logs/records'
import { loginLogQuery } from './JSLoginLog'
import { detailText, recordsQuery } from './JSRecords'

// The expected texts are Chinese, and the words come from these two tables, so both are loaded
// before the first case.
beforeAll(async () => {
  await Promise.all([Main_MultiLang.load('cn'), Settings_records_MultiLang.load('cn')])
})

it.each([
  [100, '{"name":"mia"}', '创建客服：mia'],
  [100, '{"name":""}', '创建客服'],
  [105, '{"name":"June"}', '导出统计报表'],
  [116, '{"name":"open_auth_url","kind":101}', '微信公众号：打开扫码授权页'],
  [117, '{"name":"Shop"}', 'Shop'],
  [110, 'no JSON', '添加客服分组'],
  [99, '{"name":"mia"}', ''],
])('tells what was done in an operation of kind %s about %s', (actiontype, content, text) =>
  expect(detailText({ actiontype, content })).toBe(text),
)

it('asks for whole days, and for agents and codes only where some are chosen', () => {
  const days = '2026-03-01 ~ 2026-03-07'
  // Months count from 0, so 2 is March. The range ends with the last second of its last day, in
  // local time.
  const times = {
    timebegin: new Date(2026, 2, 1).getTime(),
    timeend: new Date(2026, 2, 7, 23, 59, 59).getTime(),
  }
  const agents = [{ gid: '1', oid: '7' }]
  expect(loginLogQuery({ days, agents: [], status: '' })).toEqual({
    timebeginString: '2026-03-01',
    timeendString: '2026-03-07',
    ...times,
    search: {},
  })
  expect(loginLogQuery({ days, agents, status: '-1' }).search).toEqual({ operatorids: ['7'], status: '-1' })
  expect(recordsQuery({ days, agents: [], actiontype: '' })).toEqual(times)
  // The records take one agent as text, where the login log takes a list.
  expect(recordsQuery({ days, agents, actiontype: '100' })).toEqual({ ...times, oid: '7', actiontype: '100' })
})
