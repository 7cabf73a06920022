/*
 * Stores one campaign, with its look and its conditions as JSON text, and two conversion goals
 * with full addresses under the sample site. The picture comes from the stored files, which must
 * hold "sofa" or this throws before anything is inserted.
 */
import type { CampaignAppearance, CampaignConditions } from '@/contract/campaigns'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const appearance = (t: Words, imgurl: string): CampaignAppearance => ({
  displayimg: 1,
  imgurl,
  title: t('第一次来？全屋沙发立减 200 元', 'First time here? Take $50 off any sofa'),
  subtitle: t(
    '告诉我们客厅多大，顾问帮您挑合适的尺寸。',
    'Tell us the size of your room and we will help you find the right fit.',
  ),
  buttons: [
    { color: '#A5673F', style: 1, acttype: 0, text: t('帮我挑沙发', 'Help me choose') },
    {
      color: '#A5673F',
      style: 0,
      acttype: 2,
      text: t('先看看款式', 'Show me the sofas'),
      data: `${t.site}/sofa`,
    },
  ],
  enablemsg: 1,
})
/**
 * Holds no words to translate, so one constant serves both languages. The rule's "/sofa" is also
 * the path that the second button opens.
 */
const conditions: CampaignConditions = {
  visitortype: 1,
  duration: 10,
  mode: 0,
  rules: [{ type: 1, option: 3, value: '/sofa' }],
}

/** An invitation that only waits to be switched on, and the pages to which conversations shall lead. */
export function addCampaigns({ store }: Office, t: Words, files: Map<string, StoredFile>): void {
  const { query } = store
  store.run(
    query.insertInto('campaigns').values({
      kind: 0,
      name: t('新客沙发优惠', 'Sofa offer for new visitors'),
      appearance: JSON.stringify(appearance(t, files.get('sofa')!.url)),
      conditions: JSON.stringify(conditions),
    }),
  )
  // Both goals go in with one statement, so neither is stored without the other.
  store.run(
    query.insertInto('conversion_goals').values([
      { name: t('预约量房', 'Home visit booked'), kind: 1, url: `${t.site}/booking` },
      { name: t('下单成功', 'Order placed'), kind: 0, url: `${t.site}/order/thanks` },
    ]),
  )
}
