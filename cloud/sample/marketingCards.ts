/*
 * Gives the sample company marketing cards on three platforms. The same rows go into the company's
 * own table and, for accessways listed in platformCardKinds, into the table of what the platforms
 * hold. One company card is then marked as rejected, and two further cards are written on the
 * platform side alone, so the two sides differ and copying from the platforms has something to
 * bring.
 */
import { cardReview, platformCardKinds } from '@/contract/marketing'
import { writePlatformCard } from '@/cloud/platforms/marketing/platformCards'
import type { MarketingCardTable } from '@/cloud/platforms/marketing/schema'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { Picture } from '@/cloud/ground/sampleCompany/pictures'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * The id is the one the platform uses, and the number is a card type whose meaning depends on the
 * account: 1 is listed for all three, each time with other fields. `fields` ends up in the JSON
 * content.
 */
type Card = [id: string, type: number, title: string, fields: object]
type Addresses = Record<Picture, string>

const { douyin, kuaishou, xiaohongshu } = sampleAccounts

/** Cards as the platforms would hand them over: forms, notes and links of the company. */
const cards = (
  t: Words,
  at: Addresses,
): [account: typeof douyin | typeof kuaishou | typeof xiaohongshu, Card[]][] => [
  [
    douyin,
    [
      ['dy-lead-1', 0, t('预约到店体验', 'Visit our showroom'), { src: at.sofa, components: [1, 2, 3] }],
      ['dy-lead-2', 0, t('免费量房设计', 'Free room design'), { src: at.table, components: [1, 2] }],
      [
        'dy-mini-1',
        1,
        t('晴川商城', 'Clearbrook Shop'),
        {
          src: at.parcel,
          content: t('全场满 2000 减 200', '$50 off orders over $500'),
          app_id: 'tt-qingchuan',
        },
      ],
    ],
  ],
  [
    kuaishou,
    [
      ['ks-lead-1', 0, t('留下电话，领设计方案', 'Leave your number, get a design'), {}],
      ['ks-link-1', 1, t('本周活动', 'This week’s offers'), {}],
      ['ks-store-1', 2, t('杭州滨江店', 'Riverside store'), {}],
      ['ks-wecom-1', 3, t('添加家居顾问', 'Add your home advisor'), {}],
    ],
  ],
  [
    xiaohongshu,
    [
      [
        'xhs-note-1',
        0,
        t('12 平客厅也能放下的双人沙发', 'A loveseat that fits a small living room'),
        { cover: at.sofa, header_image: '', nickname: t.company },
      ],
      [
        'xhs-note-2',
        0,
        t('橡木餐桌一年后的样子', 'Our oak table, one year on'),
        { cover: at.table, header_image: '', nickname: t.company },
      ],
      [
        'xhs-page-1',
        1,
        t('小户型专场', 'Small homes'),
        { cover: at.sofa, page_desc: t('60 平以内的 8 套搭配', '8 sets for small apartments') },
      ],
      ['xhs-name-1', 2, t('家居顾问小林', 'Lucy, your home advisor'), { image: at.parcel, card_type: 1 }],
      ['xhs-lead-1', 3, t('领取搭配手册', 'Get our style guide'), { image: at.table }],
      [
        'xhs-trade-1',
        4,
        t('双人沙发 1.5 米', 'Loveseat, 5 ft'),
        { image: at.sofa, sub_title: t('¥1,980 起', 'from $299'), link_platform: 'wx_mini' },
      ],
    ],
  ],
]

/**
 * Expects the accounts' pictures to be stored: their addresses go into the card contents as plain
 * text, so a picture missing from `files` would silently drop out of the JSON.
 */
export function addMarketingCards(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store, clock } = office
  // From file name to address. The cast promises the pictures by name, though the map may hold
  // other files too, which do no harm here.
  const at = Object.fromEntries([...files].map(([name, { url }]) => [name, url])) as Addresses
  // One time for the whole batch, so the creation time does not tell these cards apart.
  const createtime = clock.now().getTime()
  // Flattens accounts and their cards into one row per card, 3 + 4 + 6 = 13 in total. The title is
  // stored twice, as a column and inside the content.
  const rows = cards(t, at).flatMap(([{ accessway, appid }, entries]) =>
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
  // Must follow the inserts, as it updates a stored row. The objects in `rows` stay unchanged, so
  // the rejection is not carried into the platform table below.
  store
    .statement(`UPDATE marketing_cards SET status = ?, reject_reason = ? WHERE card_id = 'dy-lead-2'`)
    .run(
      cardReview.rejected,
      t('封面图片里的文字太小，看不清。', 'The text in the cover picture is too small to read.'),
    )
  // The platforms have these too, and what was written since the company last copied them.
  for (const row of rows.filter(({ accessway }) => platformCardKinds.has(accessway)))
    store.run(store.query.insertInto('platform_cards').values(row))
  // Written after the copying above and not added to `rows`, so this card and the next one are
  // missing from the company's own table at this point.
  writePlatformCard(office, kuaishou.accessway, kuaishou.appid, {
    card_type: 1,
    title: t('春季新品预约', 'Book the spring collection'),
    fields: {},
  })
  writePlatformCard(office, xiaohongshu.accessway, xiaohongshu.appid, {
    card_type: 0,
    title: t('搬家那天，沙发是怎么进门的', 'How the sofa made it through the door'),
    fields: { cover: at.sofa, nickname: t.company },
  })
}
