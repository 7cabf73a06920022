import type { TemplateFieldValue } from '@/contract/workOrders'
import type { NewWorkOrder, WorkOrderChange } from '@/contract/workOrderRequests'
import { Events } from '../events'
import type { Desk, Office } from '../office'
import { addWorkOrder } from '../workOrders/creating'
import { updateWorkOrder } from '../workOrders/operating'
import { addWorkOrderMessage } from '../workOrders/replying'

const HOUR = 3_600_000
const DAY = 24 * HOUR

/** What somebody did with a work order, so many hours after it was made. */
type Step = [hours: number, who: string, act: Omit<WorkOrderChange, 'id'> | string]

interface Sample {
  /** Days ago. */
  ago: number
  by: string
  template?: string
  customer?: string
  description: string
  priority?: NewWorkOrder['priority']
  to?: string
  copies?: string[]
  /** Days after it was made. */
  due?: number
  extra?: Omit<TemplateFieldValue, 'type'>[]
  steps?: Step[]
}

const resolved = { handleroid: 0, handlergid: 0, state: 3 } as const

const samples: Sample[] = [
  {
    ago: 9,
    by: '林晓',
    template: '退换货',
    customer: '王女士',
    description: '岩板餐桌右前桌腿松动，客人自己拧不紧，需要补发一颗连接螺丝。',
    priority: '2',
    to: '赵敏',
    extra: [
      { name: 'orderno', label: '订单号', value: 'QC2026-10387' },
      { name: 'reason', label: '原因', value: '少件' },
      { name: 'wish', label: '客人希望', value: '补发配件' },
    ],
    steps: [
      [2, '赵敏', '仓库确认有现货，今天随快递寄出。'],
      [30, '赵敏', resolved],
    ],
  },
  {
    ago: 6,
    by: '赵敏',
    description: '仓库反馈样品台灯缺两只灯罩，请采购补货后通知展厅。',
    priority: '1',
    to: '林晓',
    due: 2,
    steps: [
      [4, '林晓', '供应商明天发货，顺丰到付。'],
      [27, '林晓', resolved],
    ],
  },
  {
    ago: 5,
    by: 'admin',
    template: '退换货',
    customer: '孙悦',
    description: '餐椅坐垫颜色与订单不符，客人同意换一套米白色。',
    priority: '2',
    to: '周扬',
    extra: [
      { name: 'orderno', label: '订单号', value: 'QC2026-10411' },
      { name: 'reason', label: '原因', value: '不喜欢' },
      { name: 'wish', label: '客人希望', value: '换货' },
    ],
    steps: [[9, '周扬', resolved]],
  },
  {
    ago: 4,
    by: '周扬',
    customer: '陈建平',
    description: '开具增值税专用发票，抬头和税号客人已在对话中提供，请财务核对后寄出。',
    priority: '1',
    to: 'admin',
    copies: ['赵敏'],
    due: 3,
    steps: [[5, 'admin', '税号少一位，等客人确认后再开。']],
  },
  {
    ago: 2,
    by: '赵敏',
    customer: 'Emily Carter',
    description: 'Customer asks for a shipping quote for two oak chairs to Melbourne, by sea.',
    priority: '0',
    to: 'admin',
    due: 6,
  },
  {
    ago: 1,
    by: '林晓',
    template: '退换货',
    customer: '赵磊',
    description: '床垫送到时外包装破损，客人拍了照片，要求换一张新的并预约上门时间。',
    priority: '3',
    to: 'admin',
    copies: ['周扬', '赵敏'],
    due: 2,
    extra: [
      { name: 'orderno', label: '订单号', value: 'QC2026-10452' },
      { name: 'reason', label: '原因', value: '运输损坏' },
      { name: 'wish', label: '客人希望', value: '换货' },
    ],
    steps: [[6, '林晓', { reminder: 1 }]],
  },
  {
    ago: 0.6,
    by: '赵敏',
    description: '展厅三楼的橡木餐桌样品有划痕，周末活动前请安排更换。',
    priority: '0',
  },
  {
    ago: 0.2,
    by: '周扬',
    customer: '孙悦',
    description: '咨询定制衣柜的上门量尺，希望周末安排师傅。',
    priority: '1',
  },
]

/** Work orders as a company has them after some days; nobody hears of what is long past. */
export function addWorkOrders(office: Office): void {
  const { store, clock } = office
  const now = clock.now().getTime()
  const events = new Events(store, office.log)
  const idOf = (table: string, column: string, name: string) =>
    (store.statement(`SELECT id FROM ${table} WHERE ${column} = ?`).get(name) as { id: number }).id
  const deskOf = (name: string, time: number): Desk => ({
    ...office,
    events,
    clock: { ...clock, now: () => new Date(time) },
    agent: { id: idOf('agents', 'operatorname', name), sid: '', may: () => true },
  })

  for (const {
    ago,
    by,
    template = '通用工单',
    customer,
    to,
    copies = [],
    due,
    extra = [],
    steps = [],
    ...texts
  } of samples) {
    const time = now - ago * DAY
    const desk = deskOf(by, time)
    const visitor = store.statement('SELECT visitorid FROM visitors WHERE nickname = ?').pluck()
    addWorkOrder(desk, {
      ...texts,
      tmplateid: idOf('work_order_templates', 'name', template),
      visitorid: customer ? (visitor.get(customer) as string) : '',
      ccids: copies.map((name) => idOf('agents', 'operatorname', name)).join(','),
      extra: JSON.stringify(extra.map((value) => ({ ...value, type: 0 }))),
      attachment: '',
      followids: '',
      assignedoid: to ? idOf('agents', 'operatorname', to) : 0,
      ...(due && { expiretime: Math.round(time + due * DAY) }),
    })
    const id = store.statement('SELECT max(id) FROM work_orders').pluck().get() as number
    for (const [hours, who, act] of steps) {
      const later = deskOf(who, time + hours * HOUR)
      const note = { contenttype: 0, replytype: 1, content: String(act) } as const
      if (typeof act !== 'string') updateWorkOrder(later, { id, ...act } as WorkOrderChange)
      else
        addWorkOrderMessage(later, {
          workorderid: id,
          msgtype: 1,
          content: note,
          accessway: 0,
          visitorid: '',
          reminder: 0,
        })
    }
  }
}
