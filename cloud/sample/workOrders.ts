import type { TemplateField } from '@/contract/workOrders'
import type { Office } from '../office'

const system = (name: string, label: string, required = 0): TemplateField => ({
  name,
  label,
  type: 0,
  kind: 0,
  required,
  values: '',
})

const custom = (name: string, label: string, type: number, values: string[] = []): TemplateField => ({
  name,
  label,
  type,
  kind: 1,
  required: 1,
  values: values.length ? JSON.stringify(values) : '',
})

const always = [
  system('tmplateid', '工单模板', 1),
  system('description', '工单描述', 1),
  system('priority', '优先级'),
]
const others = [system('ccids', '抄送人'), system('expiretime', '截止时间'), system('attachment', '附件')]

const general = [...always, system('assignedids', '受理客服'), ...others]
const returns = [
  ...always,
  custom('orderno', '订单号', 0),
  custom('reason', '原因', 3, ['运输损坏', '少件', '尺寸不符', '不喜欢']),
  custom('wish', '客人希望', 4, ['补发配件', '换货', '退款']),
  custom('visit', '上门时间', 5),
  system('assignedids', '受理客服', 1),
  system('attachment', '附件'),
]

/** Every company starts with one template, since no work order can do without. */
export function addWorkOrderTemplates({ store }: Office, samples: boolean): void {
  const templates: [string, TemplateField[]][] = [['通用工单', general]]
  if (samples) templates.push(['退换货', returns])
  templates.forEach(([name, fields], index) => {
    const row = { name, fields: JSON.stringify(fields), seq: index + 1 }
    store.run(store.query.insertInto('work_order_templates').values(row))
  })
}
