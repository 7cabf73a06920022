/*
 * Fills the sample company's official account with article sets, some published and some still
 * drafts. The texts are compact tuples that addArticles turns into full articles with HTML
 * content, then saves under a clock set back by the days of each set. Pictures are named in the
 * tuples and looked up in the stored files, so those must be there first.
 */
import type { Article } from '@/contract/articles'
import { addDraft, publish } from '@/cloud/channels/articles/articleSets'
import type { Office } from '../office'
import { accountsIn } from './accounts'
import type { Picture } from '@/cloud/ground/sampleCompany/pictures'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const DAY = 86_400_000

/**
 * The body mixes paragraphs and picture names in reading order; which is which is decided when the
 * HTML is built.
 */
type Written = [title: string, cover: Picture, digest: string, ...body: (string | Picture)[]]

/**
 * Days before now, then the articles that go out together, the leading one first.
 */
type Set = [days: number, ...Written[]]

/**
 * Newest first, unlike the published sets; addArticles turns the order round.
 */
const drafts = (t: Words): Set[] => [
  [
    0,
    [
      t('元旦焕新：满 3000 减 200', 'New Year, new living room: $50 off'),
      'sofa',
      t(
        '1 月 1 日至 3 日，客厅与餐厅家具一起换新。',
        'January 1 to 3, on everything for living and dining rooms.',
      ),
      t('新的一年，从坐得舒服开始。', 'Start the year in a seat that you love.'),
      'sofa',
      t(
        '活动期间客厅、餐厅家具一起结算，满 3000 元减 200 元，可与会员积分同用。',
        'Spend $500 or more on living and dining furniture and we take off $50. Member points count too.',
      ),
    ],
    [
      t('橡木餐桌 1.6 米，四个人刚刚好', 'The 5 ft oak table: just right for four'),
      'table',
      '',
      t(
        '桌面做过三遍木蜡油，热汤碗可以直接放。',
        'The top is oiled three times. Put your hot soup straight on it.',
      ),
      'table',
    ],
    [
      t('元旦送货时间', 'Deliveries over New Year'),
      'parcel',
      '',
      t(
        '1 月 1 日至 3 日送货照常，安装顺延至 4 日。',
        'We deliver as usual from January 1 to 3. Assembly continues on the 4th.',
      ),
    ],
  ],
  [
    2,
    [
      t('木家具冬天怎么养', 'How to care for wood in winter'),
      'table',
      t('暖气房里，湿度比什么都要紧。', 'In heated rooms, humidity matters most.'),
      t(
        '离暖气一米以上，每月上一次木蜡油。',
        'Keep it three feet from the radiator and oil it once a month.',
      ),
    ],
  ],
]

/**
 * Oldest first, so that they are added in the order of their dates.
 */
const published = (t: Words): Set[] => [
  [
    21,
    [
      t('收到货，先做这三件事', 'Your furniture is here? Do these three things first'),
      'parcel',
      t('拆箱前拍照，缺件当天补发。', 'Take a photo before you unpack. We send missing parts the same day.'),
      t(
        '先看外箱，再点配件，最后拧桌腿。',
        'Check the box, count the parts, and only then tighten the legs.',
      ),
      'parcel',
    ],
  ],
  [
    9,
    [
      t('12 平客厅也能放下的双人沙发', 'A loveseat that fits a small living room'),
      'sofa',
      t('量好三个尺寸，再来选沙发。', 'Take three measurements before you choose.'),
      t(
        '门宽、墙长、过道，三个数字就够了。',
        'The door, the wall and the way past it: three numbers are all you need.',
      ),
      'sofa',
      t(
        '拿不准就把户型图发给客服，我们帮你摆。',
        'Not sure? Send us your floor plan and we will find the right spot.',
      ),
    ],
  ],
]

/** What the official account of the sample company has published, and what its editors are writing. */
export function addArticles(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { clock } = office
  const { mp, wxopen } = accountsIn(t)
  // Each picture used above must be a key of files, or reading its url throws.
  const urlOf = (picture: string) => files.get(picture)!.url
  // Closes each article with a link to the mini program, whose appid comes from the same accounts
  // that are bound for the office.
  const shop = `<p><a data-miniprogram-appid="${wxopen.appid}" data-miniprogram-path="pages/list/index" href="">${t(`去${wxopen.appname}看看`, `Visit ${wxopen.appname}`)}</a></p>`
  // A part that is a key of files becomes an image and any other a paragraph: 'sofa' gives an img
  // tag. Texts go in unescaped, so they must be valid HTML. As a callback of map it gets the index
  // as seq, so the first article has 0.
  const write = ([title, cover, digest, ...body]: Written, seq: number): Article => ({
    title,
    author: t('晴川编辑', 'The Clearbrook team'),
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

  // The reversed copy puts the draft from 2 days ago before the one from today, so both lists are
  // added from old to new.
  for (const [list, isPublished] of [
    [published(t), true],
    [drafts(t).toReversed(), false],
  ] as const) {
    for (const [days, ...articles] of list) {
      // A function, not a fixed time: the clock still runs on, just 21 days behind for the oldest
      // set.
      const now = () => new Date(clock.now().getTime() - days * DAY)
      // A copy of the office with its own clock, so that the caller's office keeps the real time.
      const then = { ...office, clock: { ...clock, now } }
      const id = addDraft(then, mp.appid, articles.map(write))
      // Publishing takes the id of the draft just added and the same shifted clock, so both steps
      // fall on the same past day.
      if (isPublished) publish(then, mp.appid, id)
    }
  }
}
