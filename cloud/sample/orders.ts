/*
 * Replays a short history of work orders by calling the usual functions as different agents at
 * past times. `samples` describes each order and what happened to it; `addWorkOrders` creates the
 * order, finds its id and then applies the steps one after another. `deskOf` supplies the agent
 * and the clock for each call. Agents, templates and visitors are looked up by name, so they must
 * be in the store first.
 */
import type { TemplateFieldValue } from '@/contract/workOrders'
import type { NewWorkOrder, WorkOrderChange } from '@/contract/workOrderRequests'
import { Events } from '../events'
import type { Desk, Office } from '../office'
import { addWorkOrder } from '@/cloud/crm/workOrders/creating'
import { updateWorkOrder } from '@/cloud/crm/workOrders/operating'
import { addWorkOrderMessage } from '@/cloud/crm/workOrders/replying'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const HOUR = 3_600_000
const DAY = 24 * HOUR

/** What somebody did with a work order, so many hours after it was made. */
type Step = [hours: number, who: string, act: Omit<WorkOrderChange, 'id'> | string]

interface Sample {
  /** Days ago. */
  ago: number
  /**
   * Agents go by their `operatorname`, here as well as in `to`, `copies` and the steps. A name
   * without a row makes `idOf` throw.
   */
  by: string
  template?: string
  customer?: string
  description: string
  priority?: NewWorkOrder['priority']
  to?: string
  copies?: string[]
  /** Days after it was made. */
  due?: number
  /**
   * `type` is left out of the rows because it is filled in as 0 when the order is saved.
   */
  extra?: Omit<TemplateFieldValue, 'type'>[]
  steps?: Step[]
}

/**
 * Shared by the steps that finish an order: both handler ids go to 0 together with the new state.
 */
const resolved = { handleroid: 0, handlergid: 0, state: 3 } as const

/**
 * Oldest first, so the orders are created in the sequence in which they are dated. Steps have to
 * fit into the time since then: an order from 1 day ago with a step after 6 hours puts that step
 * 18 hours ago.
 */
const samples = (t: Words): Sample[] => [
  {
    ago: 9,
    by: t.lin,
    template: t.returns,
    customer: t('王女士', 'Rachel Moore'),
    description: t(
      '岩板餐桌右前桌腿松动，客人自己拧不紧，需要补发一颗连接螺丝。',
      'Front right leg of the stone table is loose and the customer cannot tighten it. Needs a new bolt.',
    ),
    priority: '2',
    to: t.zhao,
    extra: [
      { name: 'orderno', label: t('订单号', 'Order number'), value: 'QC2026-10387' },
      { name: 'reason', label: t('原因', 'Reason'), value: t('少件', 'Missing part') },
      { name: 'wish', label: t('客人希望', 'Customer wants'), value: t('补发配件', 'Send the part') },
    ],
    steps: [
      [2, t.zhao, t('仓库确认有现货，今天随快递寄出。', 'The warehouse has it in stock. Goes out today.')],
      [30, t.zhao, resolved],
    ],
  },
  {
    ago: 6,
    by: t.zhao,
    description: t(
      '仓库反馈样品台灯缺两只灯罩，请采购补货后通知展厅。',
      'Two sample lamps lack their shades. Please order new ones and tell the showroom.',
    ),
    priority: '1',
    to: t.lin,
    due: 2,
    steps: [
      [4, t.lin, t('供应商明天发货，顺丰到付。', 'The supplier ships tomorrow, freight collect.')],
      [27, t.lin, resolved],
    ],
  },
  {
    ago: 5,
    by: 'admin',
    template: t.returns,
    customer: t('孙悦', 'Chloe Adams'),
    description: t(
      '餐椅坐垫颜色与订单不符，客人同意换一套米白色。',
      'The seat pads came in the wrong color. The customer agrees to a cream set.',
    ),
    priority: '2',
    to: t.zhou,
    extra: [
      { name: 'orderno', label: t('订单号', 'Order number'), value: 'QC2026-10411' },
      { name: 'reason', label: t('原因', 'Reason'), value: t('不喜欢', 'Does not like it') },
      { name: 'wish', label: t('客人希望', 'Customer wants'), value: t('换货', 'Exchange') },
    ],
    steps: [[9, t.zhou, resolved]],
  },
  {
    ago: 4,
    by: t.zhou,
    customer: t('陈建平', 'Daniel Reed'),
    description: t(
      '开具增值税专用发票，抬头和税号客人已在对话中提供，请财务核对后寄出。',
      'Needs an invoice with a tax number. The details are in the conversation; please check and send it.',
    ),
    priority: '1',
    to: 'admin',
    copies: [t.zhao],
    due: 3,
    steps: [
      [
        5,
        'admin',
        t('税号少一位，等客人确认后再开。', 'The tax number lacks a digit. Waiting for the customer.'),
      ],
    ],
  },
  {
    ago: 2,
    by: t.zhao,
    customer: 'Emily Carter',
    description: 'Customer asks for a shipping quote for two oak chairs to Melbourne, by sea.',
    priority: '0',
    to: 'admin',
    due: 6,
  },
  {
    ago: 1,
    by: t.lin,
    template: t.returns,
    customer: t('赵磊', 'Ryan Brooks'),
    description: t(
      '床垫送到时外包装破损，客人拍了照片，要求换一张新的并预约上门时间。',
      'The mattress arrived in torn packaging. The customer sent photos and wants a new one, and a time for the exchange.',
    ),
    priority: '3',
    to: 'admin',
    copies: [t.zhou, t.zhao],
    due: 2,
    extra: [
      { name: 'orderno', label: t('订单号', 'Order number'), value: 'QC2026-10452' },
      { name: 'reason', label: t('原因', 'Reason'), value: t('运输损坏', 'Damaged in transit') },
      { name: 'wish', label: t('客人希望', 'Customer wants'), value: t('换货', 'Exchange') },
    ],
    steps: [[6, t.lin, { reminder: 1 }]],
  },
  {
    ago: 0.6,
    by: t.zhao,
    description: t(
      '展厅三楼的橡木餐桌样品有划痕，周末活动前请安排更换。',
      'The oak table on the third floor of the showroom is scratched. Please replace it before the weekend event.',
    ),
    priority: '0',
  },
  {
    ago: 0.2,
    by: t.zhou,
    customer: t('孙悦', 'Chloe Adams'),
    description: t(
      '咨询定制衣柜的上门量尺，希望周末安排师傅。',
      'Asks for somebody to measure for a custom wardrobe, on the weekend if possible.',
    ),
    priority: '1',
  },
]

/** Work orders as a company has them after some days; nobody hears of what is long past. */
export function addWorkOrders(office: Office, t: Words): void {
  const { store, clock } = office
  // Read once, so that all orders and steps are measured from the same moment.
  const now = clock.now().getTime()
  const events = new Events(store, office.log)
  // Table and column become part of the SQL text, so pass only names fixed in the code; just
  // `name` is bound as a value.
  const idOf = (table: string, column: string, name: string) =>
    (store.statement(`SELECT id FROM ${table} WHERE ${column} = ?`).get(name) as { id: number }).id
  // An office seen by one agent at one moment. `may` answers true to every permission asked of it,
  // so the samples don't depend on the agents' roles.
  const deskOf = (name: string, time: number): Desk => ({
    ...office,
    events,
    clock: { ...clock, now: () => new Date(time) },
    agent: { id: idOf('agents', 'operatorname', name), sid: '', may: () => true },
  })

  for (const {
    ago,
    by,
    template = t.general,
    customer,
    to,
    copies = [],
    due,
    extra = [],
    steps = [],
    ...texts
  } of samples(t)) {
    // Fractions are allowed: 0.6 days is 14.4 hours ago.
    const time = now - ago * DAY
    const desk = deskOf(by, time)
    // `pluck` makes `get` return the bare visitor id instead of a row.
    const visitor = store.statement('SELECT visitorid FROM visitors WHERE nickname = ?').pluck()
    // Without `due` the last spread adds nothing and `expiretime` is absent. Otherwise it counts
    // from creation: made 6 days ago and due after 2, an order expired 4 days ago, while one made
    // 2 days ago and due after 6 has 4 days left.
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
    // The highest id is that of the order just added, provided that nothing else inserts one in
    // between.
    const id = store.statement('SELECT max(id) FROM work_orders').pluck().get() as number
    for (const [hours, who, act] of steps) {
      // Hours count from the creation of the order, not from the step before: 30 hours after an
      // order made 9 days ago is 7 days and 18 hours ago.
      const later = deskOf(who, time + hours * HOUR)
      const note = { contenttype: 0, replytype: 1, content: String(act) } as const
      // An object is a change to the order and a text is a message on it. `note` is built for both
      // but used only for text.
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
