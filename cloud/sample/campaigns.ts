import type { CampaignAppearance, CampaignConditions } from '@/contract/campaigns'
import type { Office } from '../office'
import type { StoredFile } from './sampleFiles'

const shop = 'https://qingchuan.example'

const appearance = (imgurl: string): CampaignAppearance => ({
  displayimg: 1,
  imgurl,
  title: '第一次来？全屋沙发立减 200 元',
  subtitle: '告诉我们客厅多大，顾问帮您挑合适的尺寸。',
  buttons: [
    { color: '#A5673F', style: 1, acttype: 0, text: '帮我挑沙发' },
    { color: '#A5673F', style: 0, acttype: 2, text: '先看看款式', data: `${shop}/sofa` },
  ],
  enablemsg: 1,
})
const conditions: CampaignConditions = {
  visitortype: 1,
  duration: 10,
  mode: 0,
  rules: [{ type: 1, option: 3, value: '/sofa' }],
}

/** An invitation that only waits to be switched on, and the pages to which conversations shall lead. */
export function addCampaigns({ store }: Office, files: Map<string, StoredFile>): void {
  const { query } = store
  store.run(
    query.insertInto('campaigns').values({
      kind: 0,
      name: '新客沙发优惠',
      appearance: JSON.stringify(appearance(files.get('sofa')!.url)),
      conditions: JSON.stringify(conditions),
    }),
  )
  store.run(
    query.insertInto('conversion_goals').values([
      { name: '预约量房', kind: 1, url: `${shop}/booking` },
      { name: '下单成功', kind: 0, url: `${shop}/order/thanks` },
    ]),
  )
}
