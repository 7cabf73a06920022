import type { Article } from '@/contract/articles'
import { addDraft, publish } from '../articles/articleSets'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { Picture } from './pictures'
import type { StoredFile } from './sampleFiles'

const DAY = 86_400_000

type Written = [title: string, cover: Picture, digest: string, ...body: (string | Picture)[]]

const { mp, wxopen } = sampleAccounts

const drafts: [days: number, ...Written[]][] = [
  [
    0,
    [
      '元旦焕新：满 3000 减 200',
      'sofa',
      '1 月 1 日至 3 日，客厅与餐厅家具一起换新。',
      '新的一年，从坐得舒服开始。',
      'sofa',
      '活动期间客厅、餐厅家具一起结算，满 3000 元减 200 元，可与会员积分同用。',
    ],
    ['橡木餐桌 1.6 米，四个人刚刚好', 'table', '', '桌面做过三遍木蜡油，热汤碗可以直接放。', 'table'],
    ['元旦送货时间', 'parcel', '', '1 月 1 日至 3 日送货照常，安装顺延至 4 日。'],
  ],
  [2, ['木家具冬天怎么养', 'table', '暖气房里，湿度比什么都要紧。', '离暖气一米以上，每月上一次木蜡油。']],
]

const published: typeof drafts = [
  [
    21,
    [
      '收到货，先做这三件事',
      'parcel',
      '拆箱前拍照，缺件当天补发。',
      '先看外箱，再点配件，最后拧桌腿。',
      'parcel',
    ],
  ],
  [
    9,
    [
      '12 平客厅也能放下的双人沙发',
      'sofa',
      '量好三个尺寸，再来选沙发。',
      '门宽、墙长、过道，三个数字就够了。',
      'sofa',
      '拿不准就把户型图发给客服，我们帮你摆。',
    ],
  ],
]

/** What the official account of the sample company has published, and what its editors are writing. */
export function addArticles(office: Office, files: Map<string, StoredFile>): void {
  const { clock } = office
  const urlOf = (picture: string) => files.get(picture)!.url
  const shop = `<p><a data-miniprogram-appid="${wxopen.appid}" data-miniprogram-path="pages/list/index" href="">去${wxopen.appname}看看</a></p>`
  const write = ([title, cover, digest, ...body]: Written, seq: number): Article => ({
    title,
    author: '晴川编辑',
    content:
      body
        .map((part) => (files.has(part) ? `<p><img src="${urlOf(part)}" alt=""></p>` : `<p>${part}</p>`))
        .join('') + shop,
    content_source_url: '',
    cover_url: urlOf(cover),
    digest,
    thumb_media_id: cover,
    seq,
    need_open_comment: 1,
    only_fans_can_comment: 0,
  })

  for (const [list, isPublished] of [
    [published, true],
    [drafts.toReversed(), false],
  ] as const) {
    for (const [days, ...articles] of list) {
      const now = () => new Date(clock.now().getTime() - days * DAY)
      const then = { ...office, clock: { ...clock, now } }
      const id = addDraft(then, mp.appid, articles.map(write))
      if (isPublished) publish(then, mp.appid, id)
    }
  }
}
