/*
 * Holds ready-made WeChat content: linked mini programs, names of service accounts and the first
 * articles of an account. The articles are put together from small helpers, which fill in the
 * fields a text leaves out and build the framed sections and links of a body. Pictures for the
 * articles come from the caller as addresses, while the mini programs' badges are drawn here as
 * data URIs.
 */
import type { Article, LinkedMiniProgram } from '@/contract/articles'

/**
 * The encoding is needed because a bare "#" would end the data URI and begin a fragment: the
 * colour "#0B8276" goes in as "%230B8276".
 */
const badge = (letter: string, colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" fill="${colour}"/><text x="32" y="43" font-family="sans-serif" font-size="30" fill="#fff" text-anchor="middle">${letter}</text></svg>`,
  )}`

/** The mini programs that every official account has linked on WeChat. */
export const miniPrograms: readonly LinkedMiniProgram[] = [
  { appid: 'wx3f0c27b81ad94e65', nickname: '会员中心', headimg_url: badge('会', '#0B8276'), status: 1 },
  { appid: 'wx8d51e6f7023bc94a', nickname: '线上商城', headimg_url: badge('商', '#A5673F'), status: 1 },
  { appid: 'wx60ab9fd3e7158c24', nickname: '门店预约', headimg_url: '', status: 3 },
]

/** To whom customers of an enterprise could write on WeChat before any company bound it. */
export const firstServiceAccounts = ['售前咨询', '售后服务']

/**
 * The given fields are spread last, so they win over the blanks. Counting begins at 0 in each set
 * of articles, so the first article of either set has the thumb_media_id "cover-0".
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
 * The appid is that of the first entry in miniPrograms. Change both together, or the link leads to
 * a program that the list does not have.
 */
const memberLink =
  '<p><a data-miniprogram-appid="wx3f0c27b81ad94e65" data-miniprogram-path="pages/card/index?from=article" href="">打开会员中心</a></p>'

/** What an account wrote on WeChat before it was bound here. */
export const firstArticles = (at: {
  /**
   * This and the counter are addresses of pictures. They go into cover_url and, unescaped, into a
   * src attribute, so they must not contain double quotes.
   */
  letter: string
  counter: string
}): { articles: Article[]; isPublished: boolean; days: number }[] => [
  {
    isPublished: false,
    days: 1,
    articles: [
      article(0, {
        title: '节假日服务安排',
        author: '客服中心',
        digest: '假期里怎样找到我们，哪些服务照常。',
        cover_url: at.counter,
        content:
          '<p>各位朋友，假期临近，我们把服务安排整理在这里，方便您提前计划。</p>' +
          framed('照常进行', '在线客服：每天 9:00 至 21:00', '订单发货：当天 16:00 前付款，当天发出') +
          framed('稍作调整', '上门服务：假期首日暂停，次日恢复') +
          memberLink,
      }),
      article(1, {
        title: '退换货怎么办理',
        author: '客服中心',
        digest: '三步就好，不用打电话。',
        cover_url: at.letter,
        content: `<p>在订单里选择“申请售后”，写明原因，等待取件即可。</p><p><img src="${at.letter}" alt="" data-ratio="0.75" data-w="480"></p>`,
      }),
    ],
  },
  {
    isPublished: true,
    days: 12,
    articles: [
      article(0, {
        title: '欢迎关注我们',
        author: '编辑部',
        digest: '第一次来？从这篇开始。',
        cover_url: at.letter,
        content:
          '<p>感谢关注。在这里，您可以直接留言给客服，也可以随时查看订单和会员积分。</p>' +
          `<p><img src="${at.counter}" alt="" data-ratio="0.75" data-w="480"></p>${memberLink}`,
        need_open_comment: 1,
      }),
    ],
  },
]
