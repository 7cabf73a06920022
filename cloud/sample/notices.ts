import { timeText } from '../clock'
import type { Office } from '../office'

const notices: [daysAgo: number, title: string, content: string][] = [
  [9, '客服排班调整', '本周起晚班时间改为 14:00 至 22:00，请各组组长确认班表。'],
  [
    3,
    '物流延迟说明',
    '受天气影响，西北方向的订单预计晚到 1 至 2 天。\n客人问起时请主动说明，并登记手机号以便到货通知。',
  ],
  [
    0,
    '年末大促今晚八点开始',
    '活动期间咨询量会明显增加，请提前整理快捷回复。\n售后问题转给「售后服务」组，海外客户转给「海外客户」组。',
  ],
]

export function addNotices({ store, clock }: Office): void {
  for (const [daysAgo, title, content] of notices) {
    const createtime = timeText(new Date(clock.now().getTime() - daysAgo * 86_400_000))
    store.run(store.query.insertInto('notices').values({ title, content, createtime }))
  }
}
