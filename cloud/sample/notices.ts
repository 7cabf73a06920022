/*
 * Publishes a few company notices around the present moment, some already past and one still to
 * come. `addNotices` reads the agents once, uses them to find the sender and to turn names into
 * ids, and passes each notice to `publish`. The agents must therefore be in the store beforehand.
 */
import { publish } from '@/cloud/company/notices/publishing'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const DAY = 86_400_000

interface SampleNotice {
  /** From now on; those before have been sent. */
  days: number
  title: string
  content: string
  /** Names of those it is meant for, where that isn't everybody. */
  to?: string[]
}

const notices = (t: Words): SampleNotice[] => [
  {
    days: -9,
    title: t('客服排班调整', 'New shift times'),
    content: t(
      '本周起晚班时间改为 14:00 至 22:00，请各组组长确认班表。',
      'From this week, late shifts run from 14:00 to 22:00. Team leads, please confirm your schedule.',
    ),
  },
  {
    days: -3,
    title: t('物流延迟说明', 'Delays in delivery'),
    content: t(
      '受天气影响，西北方向的订单预计晚到 1 至 2 天。\n客人问起时请主动说明，并登记手机号以便到货通知。',
      'Because of the weather, orders to the north-west arrive 1 to 2 days late.\nTell customers who ask, and note their number so that we can let them know.',
    ),
  },
  {
    days: 0,
    title: t('年末大促今晚八点开始', 'The year-end sale starts tonight at eight'),
    content: t(
      '活动期间咨询量会明显增加，请提前整理快捷回复。\n售后问题转给「售后服务」组，海外客户转给「海外客户」组。',
      'Many more people will write to us, so check your quick replies beforehand.\nHand after-sales questions to Support and customers abroad to International.',
    ),
  },
  {
    days: 2,
    title: t('大促复盘会', 'Looking back at the sale'),
    content: t(
      '请带上本组的高频问题，会后统一更新快捷回复。',
      'Please bring the questions that your group heard most. We will update the quick replies together.',
    ),
    to: [t.lin, t.zhao],
  },
]

export function addNotices(office: Office, t: Words): void {
  const { store, clock } = office
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname', 'isadmin']))
  // The first admin in the result signs all notices; without an admin this throws.
  const senderid = agents.find(({ isadmin }) => isadmin)!.id
  for (const { days, to = [], ...text } of notices(t)) {
    // Names must equal `operatorname` exactly, and those without a match drop out. A notice
    // without `to` gets an empty list.
    const receivers = agents.filter(({ operatorname }) => to.includes(operatorname)).map(({ id }) => id)
    // Negative days lie in the past: -9 gives 777,600,000 ms before now, and 0 gives this very
    // moment.
    publish(office, { ...text, sendtime: clock.now().getTime() + days * DAY, receivers, senderid })
  }
}
