import { replyKind, type ReplyKind } from '@/contract/autoReplies'
import { keywordLink } from '@/contract/replyLinks'
import type { StoredRule } from '../autoReplies/rules'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'

type Rule = Partial<Pick<StoredRule, 'rule_name' | 'keyword' | 'mode' | 'weektime' | 'replytime'>>
type Account = { accessway: number; appid: string }

const everyDay = '1,2,3,4,5,6,7'
const atNight = JSON.stringify([{ starttime: '21:00', endtime: '09:00' }])
const text = (cont: string) => ({ contenttype: 0, cont })

/** What the sample company answers by itself on WeChat, LINE and Telegram. */
export function addAutoReplies(office: Office, files: Map<string, StoredFile>): void {
  const { store } = office
  const { mp, wxkefu, line, telegram } = sampleAccounts
  const sofa = files.get('sofa')!.url
  const add = ({ accessway: channel, appid }: Account, kind: ReplyKind, content: object, rule: Rule = {}) =>
    store.run(
      store.query
        .insertInto('auto_replies')
        .values({ channel, appid, kind, content: JSON.stringify(content), ...rule }),
    )

  add(
    mp,
    replyKind.followed,
    text(
      `欢迎关注晴川家居！<div>想看${keywordLink('本月优惠', '优惠')}，还是了解${keywordLink('送货安装', '送货')}？</div>`,
    ),
  )
  const sales = [
    text('本月全屋家具满 2000 减 200，优惠码 QINGCHUAN200。'),
    { contenttype: 1, cont: JSON.stringify({ id: '', url: sofa, mediaid: '', title: '双人沙发' }) },
  ]
  add(mp, replyKind.keyword, sales, { rule_name: '本月优惠', keyword: '优惠,折扣,活动', mode: 1 })
  const delivery = '市区 3 天内送货，安装免费。'
  add(mp, replyKind.keyword, [text(delivery)], { rule_name: '送货安装', keyword: '送货,安装', mode: 1 })
  const night = text('我们 9:00 上班，看到消息后马上回复您。')
  add(mp, replyKind.received, night, { weektime: everyDay, replytime: atNight })
  add(mp, replyKind.location, text('离您最近的门店：晴川路 18 号，每天 10:00–21:00 营业。'))

  const click = (content: string, id: number) => ({ id, type: 'click', click: { id, content } })
  add(wxkefu, replyKind.followed, {
    contenttype: 2,
    cont: {
      head_content: '您好，请问想了解什么？',
      list: [click('送货安装', 1), click('退换货', 2)],
      tail_content: '也可以直接留言。',
    },
  })
  saveSetting(store, 'wxkfwelcomeopen', 1, wxkefu.appid)
  add(wxkefu, replyKind.keyword, [{ contenttype: '0', cont: delivery }], {
    rule_name: '送货安装',
    keyword: '送货安装',
  })

  const hours = [{ contenttype: 0, content: 'We are here from 9:00 to 21:00 (UTC+8).' }]
  for (const account of [line, telegram])
    add(account, replyKind.keyword, hours, { rule_name: 'Opening hours', keyword: 'hours,open', mode: 1 })
}
