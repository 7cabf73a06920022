/*
 * Supplies the starting content of an official account: linked mini programs, names of service
 * accounts, and a draft and a publication with their articles. It is pure data building and stores
 * nothing. Texts go through `t`, which is handed a Chinese and an English wording, and the article
 * pictures come in as ready addresses, because the caller has to store them first. Each bundle
 * carries its age in `days`, from which the caller works out a date.
 */
import type { Article, LinkedMiniProgram } from '@/contract/articles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * Draws one letter on a coloured square as a data URI, so no file has to be stored for it. The
 * encoding is needed because a colour such as `#0B8276` contains a `#`, which would otherwise
 * start the fragment of the URI and cut the image off. The letter goes into the SVG as it stands,
 * so it mustn't be a markup character such as `<` or `&`.
 */
const badge = (letter: string, colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" fill="${colour}"/><text x="32" y="43" font-family="sans-serif" font-size="30" fill="#fff" text-anchor="middle">${letter}</text></svg>`,
  )}`

/** The mini programs that every official account has linked on WeChat. */
export const miniPrograms = (t: Words): readonly LinkedMiniProgram[] => [
  {
    appid: 'wx3f0c27b81ad94e65',
    nickname: t('会员中心', 'Member center'),
    headimg_url: badge(t('会', 'M'), '#0B8276'),
    status: 1,
  },
  {
    appid: 'wx8d51e6f7023bc94a',
    nickname: t('线上商城', 'Online store'),
    headimg_url: badge(t('商', 'S'), '#A5673F'),
    status: 1,
  },
  {
    appid: 'wx60ab9fd3e7158c24',
    nickname: t('门店预约', 'Book a visit'),
    headimg_url: '',
    status: 3,
  },
]

/** To whom customers of an enterprise could write on WeChat before any company bound it. */
export const firstServiceAccounts = (t: Words): string[] => [t.sales, t.support]

/**
 * Fills in every field that an article doesn't set. `fields` is spread last and therefore wins
 * over the defaults, as `need_open_comment: 1` does in the welcome article. `seq` is the position
 * within one bundle and starts at 0 in each, so `cover-0` occurs in both bundles and doesn't
 * identify an article by itself.
 */
const article = (seq: number, fields: Partial<Article>): Article => ({
  title: '',
  author: '',
  content: '',
  content_source_url: '',
  cover_url: '',
  digest: '',
  thumb_media_id: `cover-${seq}`,
  seq,
  need_open_comment: 0,
  only_fans_can_comment: 0,
  ...fields,
})

/** Bodies as WeChat's own editor writes them: sections with looks of their own, and links to mini programs. */
const framed = (title: string, ...lines: string[]) =>
  `<section style="margin: 16px 0; padding: 16px; border-left: 4px solid #0b8276; background-color: #f2f8f7;">` +
  `<p style="font-size: 17px;"><strong>${title}</strong></p>${lines.map((line) => `<p>${line}</p>`).join('')}</section>`

/**
 * The appid must remain that of the member center in `miniPrograms`, or the articles would link to
 * a program that the account hasn't linked. The target is given by the data attributes, which is
 * why `href` is empty.
 */
const memberLink = (t: Words) =>
  `<p><a data-miniprogram-appid="wx3f0c27b81ad94e65" data-miniprogram-path="pages/card/index?from=article" href="">${t('打开会员中心', 'Open the member center')}</a></p>`

/** What an account wrote on WeChat before it was bound here. */
export const firstArticles = (
  t: Words,
  at: { letter: string; counter: string },
): { articles: Article[]; isPublished: boolean; days: number }[] => [
  {
    isPublished: false,
    days: 1,
    articles: [
      article(0, {
        title: t('节假日服务安排', 'Service over the holidays'),
        author: t('客服中心', 'Customer service'),
        digest: t('假期里怎样找到我们，哪些服务照常。', 'How to reach us, and what goes on as usual.'),
        cover_url: at.counter,
        content:
          `<p>${t('各位朋友，假期临近，我们把服务安排整理在这里，方便您提前计划。', 'The holidays are near. Here is what to expect from us, so that you can plan ahead.')}</p>` +
          framed(
            t('照常进行', 'As usual'),
            t('在线客服：每天 9:00 至 21:00', 'Chat: every day from 9:00 to 21:00'),
            t('订单发货：当天 16:00 前付款，当天发出', 'Orders: paid by 16:00, sent the same day'),
          ) +
          framed(
            t('稍作调整', 'A little different'),
            t('上门服务：假期首日暂停，次日恢复', 'Home service: closed on the first day, back on the next'),
          ) +
          memberLink(t),
      }),
      article(1, {
        title: t('退换货怎么办理', 'How to return something'),
        author: t('客服中心', 'Customer service'),
        digest: t('三步就好，不用打电话。', 'Three steps, and no need to call.'),
        cover_url: at.letter,
        content: `<p>${t('在订单里选择“申请售后”，写明原因，等待取件即可。', 'Choose “Return” in your order, tell us why, and wait for the pickup.')}</p><p><img src="${at.letter}" alt="" data-ratio="0.75" data-w="480"></p>`,
      }),
    ],
  },
  {
    isPublished: true,
    days: 12,
    articles: [
      article(0, {
        title: t('欢迎关注我们', 'Welcome'),
        author: t('编辑部', 'The editors'),
        digest: t('第一次来？从这篇开始。', 'New here? Begin with this.'),
        cover_url: at.letter,
        content:
          `<p>${t('感谢关注。在这里，您可以直接留言给客服，也可以随时查看订单和会员积分。', 'Thank you for following us. Write to us here, or see your orders and points at any time.')}</p>` +
          `<p><img src="${at.counter}" alt="" data-ratio="0.75" data-w="480"></p>${memberLink(t)}`,
        need_open_comment: 1,
      }),
    ],
  },
]
