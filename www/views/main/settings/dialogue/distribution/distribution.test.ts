/*
 * Drives the delay block of `useDistribution` against a transport that holds one stored record in
 * memory. `send` answers from within the call: a load gets that record through `initCallback`, and
 * a save replaces it and reports success through `saveCallback`. Later loads and the last
 * expectation therefore see what was really written.
 */
import { beforeAll, expect, it } from 'vitest'
import { settingRecord, type SystemSettingRecord } from '@/contract/settings'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { useTransport } from '@/www/common/requests/api'
import { initCallback, saveCallback, useDistribution } from './distribution'

beforeAll(() => Settings_distribution_MultiLang.load('en'))

const delays = (...given: number[]) =>
  settingRecord('allotdlytrans', { enable: 1, rules: given.map((seconds, id) => ({ id, seconds, gid: 0 })) })

it('leaves on what is kept of rules that a colleague has deleted, and shows a block without any as off', async () => {
  const stored = { record: delays() as SystemSettingRecord }
  useTransport({
    invoke: async () => undefined,
    send(_host, operation, records) {
      // Whatever is not a load counts as a save here, and the first record sent becomes the stored
      // one.
      if (operation === 'distributionInit') return initCallback({ code: 1, params: [stored.record] } as never)
      stored.record = (records as SystemSettingRecord[])[0]!
      saveCallback({ code: 1 })
    },
  })
  const { delays: block, load } = useDistribution()
  await load()
  // The stored record says `enable: 1` but has no rules, so the block must show 0.
  expect(block.values.enable).toBe(0)

  for (const isKept of [false, true]) {
    stored.record = delays(30)
    await load()
    block.edit()
    block.values.rules = block.values.rules.map((rule) => ({ ...rule, seconds: 40 }))
    // The rules vanish from the store while the edit to 40 seconds is still open.
    stored.record = delays()
    // Twice, as for another change on the page.
    for (const _ of [1, 2]) await load()
    if (isKept) await block.save()
    else block.cancel()
    await expect.poll(() => block.values.enable).toBe(isKept ? 1 : 0)
  }
  // The last pass is the one that saves, so the store ends with 40 seconds although the service
  // had lost the rule.
  expect(stored.record.paramvalue).toBe(delays(40).paramvalue)
})
