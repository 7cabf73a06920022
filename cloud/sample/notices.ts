import { publish } from '../notices/publishing'
import type { Office } from '../office'

const DAY = 86_400_000

interface SampleNotice {
  /** From now on; those before have been sent. */
  days: number
  title: string
  content: string
  /** Names of those it is meant for, where that isn't everybody. */
  to?: string[]
}

const notices: SampleNotice[] = [
  { days: -9, title: '客服排班调整', content: '本周起晚班时间改为 14:00 至 22:00，请各组组长确认班表。' },
  {
    days: -3,
    title: '物流延迟说明',
    content:
      '受天气影响，西北方向的订单预计晚到 1 至 2 天。\n客人问起时请主动说明，并登记手机号以便到货通知。',
  },
  {
    days: 0,
    title: '年末大促今晚八点开始',
    content:
      '活动期间咨询量会明显增加，请提前整理快捷回复。\n售后问题转给「售后服务」组，海外客户转给「海外客户」组。',
  },
  {
    days: 2,
    title: '大促复盘会',
    content: '请带上本组的高频问题，会后统一更新快捷回复。',
    to: ['林晓', '赵敏'],
  },
]

export function addNotices(office: Office): void {
  const { store, clock } = office
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname', 'isadmin']))
  const senderid = agents.find(({ isadmin }) => isadmin)!.id
  for (const { days, to = [], ...text } of notices) {
    const receivers = agents.filter(({ operatorname }) => to.includes(operatorname)).map(({ id }) => id)
    publish(office, { ...text, sendtime: clock.now().getTime() + days * DAY, receivers, senderid })
  }
}
