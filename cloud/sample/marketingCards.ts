import { cardReview, platformCardKinds } from '@/contract/marketing'
import { writePlatformCard } from '../marketing/platformCards'
import type { MarketingCardTable } from '../marketing/schema'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { Picture } from './pictures'
import type { StoredFile } from './sampleFiles'

type Card = [id: string, type: number, title: string, fields: object]
type Addresses = Record<Picture, string>

const { douyin, kuaishou, xiaohongshu } = sampleAccounts

/** Cards as the platforms would hand them over: forms, notes and links of the company. */
const cards = (at: Addresses): [account: typeof douyin | typeof kuaishou | typeof xiaohongshu, Card[]][] => [
  [
    douyin,
    [
      ['dy-lead-1', 0, '预约到店体验', { src: at.sofa, components: [1, 2, 3] }],
      ['dy-lead-2', 0, '免费量房设计', { src: at.table, components: [1, 2] }],
      ['dy-mini-1', 1, '晴川商城', { src: at.parcel, content: '全场满 2000 减 200', app_id: 'tt-qingchuan' }],
    ],
  ],
  [
    kuaishou,
    [
      ['ks-lead-1', 0, '留下电话，领设计方案', {}],
      ['ks-link-1', 1, '本周活动', {}],
      ['ks-store-1', 2, '杭州滨江店', {}],
      ['ks-wecom-1', 3, '添加家居顾问', {}],
    ],
  ],
  [
    xiaohongshu,
    [
      [
        'xhs-note-1',
        0,
        '12 平客厅也能放下的双人沙发',
        { cover: at.sofa, header_image: '', nickname: '晴川家居' },
      ],
      ['xhs-note-2', 0, '橡木餐桌一年后的样子', { cover: at.table, header_image: '', nickname: '晴川家居' }],
      ['xhs-page-1', 1, '小户型专场', { cover: at.sofa, page_desc: '60 平以内的 8 套搭配' }],
      ['xhs-name-1', 2, '家居顾问小林', { image: at.parcel, card_type: 1 }],
      ['xhs-lead-1', 3, '领取搭配手册', { image: at.table }],
      [
        'xhs-trade-1',
        4,
        '双人沙发 1.5 米',
        { image: at.sofa, sub_title: '¥1,980 起', link_platform: 'wx_mini' },
      ],
    ],
  ],
]

export function addMarketingCards(office: Office, files: Map<string, StoredFile>): void {
  const { store, clock } = office
  const at = Object.fromEntries([...files].map(([name, { url }]) => [name, url])) as Addresses
  const createtime = clock.now().getTime()
  const rows = cards(at).flatMap(([{ accessway, appid }, entries]) =>
    entries.map(([card_id, card_type, title, fields]) => ({
      accessway,
      appid,
      card_id,
      card_type,
      title,
      createtime,
      content: JSON.stringify({ title, ...fields }),
    })),
  )
  for (const row of rows)
    store.run(store.query.insertInto('marketing_cards').values(row as MarketingCardTable))
  store
    .statement(`UPDATE marketing_cards SET status = ?, reject_reason = ? WHERE card_id = 'dy-lead-2'`)
    .run(cardReview.rejected, '封面图片里的文字太小，看不清。')
  // The platforms have these too, and what was written since the company last copied them.
  for (const row of rows.filter(({ accessway }) => platformCardKinds.has(accessway)))
    store.run(store.query.insertInto('platform_cards').values(row))
  writePlatformCard(office, kuaishou.accessway, kuaishou.appid, {
    card_type: 1,
    title: '春季新品预约',
    fields: {},
  })
  writePlatformCard(office, xiaohongshu.accessway, xiaohongshu.appid, {
    card_type: 0,
    title: '搬家那天，沙发是怎么进门的',
    fields: { cover: at.sofa, nickname: '晴川家居' },
  })
}
