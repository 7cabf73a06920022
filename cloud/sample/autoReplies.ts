/*
 * Inserts rows into `auto_replies` for four sample accounts and saves one setting. A local helper
 * binds the store, turns an account into channel and appid, and writes the content as JSON, while
 * the optional rule fields become columns of their own. The shape of the content differs between
 * channels and kinds of reply, so an entry can't simply be copied from one account to another.
 */
import { replyKind, type ReplyKind } from '@/contract/autoReplies'
import { keywordLink } from '@/contract/replyLinks'
import type { StoredRule } from '@/cloud/platforms/autoReplies/rules'
import type { Office } from '../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

type Rule = Partial<Pick<StoredRule, 'rule_name' | 'keyword' | 'mode' | 'weektime' | 'replytime'>>
type Account = { accessway: number; appid: string }

const everyDay = '1,2,3,4,5,6,7'
const atNight = JSON.stringify([{ starttime: '21:00', endtime: '09:00' }])
const text = (cont: string) => ({ contenttype: 0, cont })

/** What the sample company answers by itself on WeChat, LINE and Telegram. */
export function addAutoReplies(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store } = office
  const { mp, wxkefu, line, telegram } = sampleAccounts
  // Read before the first insert: without a file under "sofa" this throws and no reply is stored.
  const sofa = files.get('sofa')!.url
  const add = ({ accessway: channel, appid }: Account, kind: ReplyKind, content: object, rule: Rule = {}) =>
    store.run(
      store.query
        .insertInto('auto_replies')
        .values({ channel, appid, kind, content: JSON.stringify(content), ...rule }),
    )

  // The second argument of each link, such as "offer" or "delivery", also stands in a keyword list
  // of the rules below. Change both together.
  add(
    mp,
    replyKind.followed,
    text(
      t(
        `欢迎关注晴川家居！<div>想看${keywordLink('本月优惠', '优惠')}，还是了解${keywordLink('送货安装', '送货')}？</div>`,
        `Welcome to Clearbrook Home!<div>Would you like to see ${keywordLink('our offers', 'offer')} or read about ${keywordLink('delivery', 'delivery')}?</div>`,
      ),
    ),
  )
  // The `cont` of the second entry is JSON text already and is encoded once more with the list in
  // `add`.
  const sales = [
    text(
      t(
        '本月全屋家具满 2000 减 200，优惠码 QINGCHUAN200。',
        'This month you save $50 on orders over $500. Your code: CLEARBROOK50.',
      ),
    ),
    {
      contenttype: 1,
      cont: JSON.stringify({ id: '', url: sofa, mediaid: '', title: t('双人沙发', 'Loveseat') }),
    },
  ]
  add(mp, replyKind.keyword, sales, {
    rule_name: t('本月优惠', 'This month’s offers'),
    keyword: t('优惠,折扣,活动', 'offer,discount,sale'),
    mode: 1,
  })
  const delivery = t('市区 3 天内送货，安装免费。', 'We deliver within 3 days in town, and assembly is free.')
  add(mp, replyKind.keyword, [text(delivery)], {
    rule_name: t('送货安装', 'Delivery and assembly'),
    keyword: t('送货,安装', 'delivery,assembly'),
    mode: 1,
  })
  const night = text(
    t('我们 9:00 上班，看到消息后马上回复您。', 'We are back at 9:00 and will answer you first thing.'),
  )
  // The window ends at 09:00, before its start at 21:00, so it runs over midnight. The hours match
  // the 9:00 named in the text.
  add(mp, replyKind.received, night, { weektime: everyDay, replytime: atNight })
  add(
    mp,
    replyKind.location,
    text(
      t(
        '离您最近的门店：晴川路 18 号，每天 10:00–21:00 营业。',
        'Your nearest store: 18 Brook Street, open daily from 10:00 to 21:00.',
      ),
    ),
  )

  const click = (content: string, id: number) => ({ id, type: 'click', click: { id, content } })
  add(wxkefu, replyKind.followed, {
    contenttype: 2,
    cont: {
      head_content: t('您好，请问想了解什么？', 'Hello! What would you like to know?'),
      list: [click(t('送货安装', 'Delivery and assembly'), 1), click(t.returns, 2)],
      tail_content: t('也可以直接留言。', 'Or just write to us.'),
    },
  })
  saveSetting(store, 'wxkfwelcomeopen', 1, wxkefu.appid)
  // The keyword repeats the first menu entry above word for word. The type is the string '0' here,
  // which `text` would not give.
  add(wxkefu, replyKind.keyword, [{ contenttype: '0', cont: delivery }], {
    rule_name: t('送货安装', 'Delivery and assembly'),
    keyword: t('送货安装', 'Delivery and assembly'),
  })

  // These entries keep their words under `content` instead of `cont`, so `text` doesn't fit.
  const hours = [
    {
      contenttype: 0,
      content: t('We are here from 9:00 to 21:00 (UTC+8).', 'We are here from 9:00 to 21:00, Pacific Time.'),
    },
  ]
  for (const account of [line, telegram])
    add(account, replyKind.keyword, hours, { rule_name: 'Opening hours', keyword: 'hours,open', mode: 1 })
}
