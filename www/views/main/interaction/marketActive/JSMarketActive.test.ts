/*
 * Checks that saving asks first when the stored campaign differs from the one that was opened. A
 * fake transport plays the store and counts updates. The first save meets an unchanged campaign
 * and goes through; the second meets another title, is answered with no, and must return false
 * with the count still at 1.
 */
import { beforeAll, expect, it } from 'vitest'
import type { MarketingCampaign } from '@/contract/campaigns'
import { Main_MultiLang } from '@/www/i18n/main'
import { Interaction_MultiLang } from '@/www/i18n/main/interaction'
import { useTransport } from '@/www/common/requests/api'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { draftOf } from './draft'
import { JSMarketActive, openCampaign } from './JSMarketActive'

beforeAll(() => Promise.all([Interaction_MultiLang.load('cn'), Main_MultiLang.load('cn')]))

it('asks before a campaign takes the place of what a colleague has set up since', async () => {
  const opened: MarketingCampaign = {
    id: 1,
    kind: 0,
    name: 'Sofas',
    state: 1,
    appearance: '{"title":"Sofas"}',
    conditions: '',
    expirytime: 0,
  }
  let stored = opened
  let saved = 0
  useTransport({
    async invoke(_host, _operation, request) {
      if ((request as { api: string }).api.endsWith('update')) saved++
      return { error_code: 0, data: { list: [stored] } }
    },
    send: () => {},
  })
  const save = () => {
    JSMarketActive.openConfig(opened)
    const draft = draftOf(opened)
    const record = openCampaign(draft, opened)
    draft.appearance.title = 'Chairs'
    return record.save()
  }
  expect(await save()).toBe(true)
  stored = { ...opened, appearance: '{"title":"Beds"}' }
  const saving = save()
  // The question comes after an asynchronous look at the stored campaign, so it has to be awaited
  // before it is answered.
  await expect.poll(() => prompts.question).toBeTruthy()
  answerQuestion(false)
  expect([await saving, saved]).toEqual([false, 1])
})
