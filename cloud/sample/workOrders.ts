import type { Flag } from '@/contract/sharedConfig'
import type { Assignment, TemplateField, WorkOrderField } from '@/contract/workOrderTemplates'
import type { Office } from '../office'

type NewField = Omit<WorkOrderField, 'id'>

const labels = {
  tmplateid: '工单模板',
  description: '描述',
  priority: '优先级',
  assignedids: '受理客服',
  ccids: '抄送客服',
  expiretime: '截止时间',
  attachment: '附件',
}

const system = (name: keyof typeof labels, required: Flag = 0): TemplateField => ({
  name,
  label: labels[name],
  type: 0,
  kind: 0,
  required,
  values: '',
})

const own = (
  name: string,
  label: string,
  type: NewField['type'],
  options: string[] = [],
  remark = '',
): NewField => ({
  name,
  label,
  type,
  extra: options.length ? JSON.stringify(options) : '',
  remark,
  state: 0,
})

const fields = [
  own('orderno', '订单号', 0, [], '商城订单详情页顶部的编号'),
  own('reason', '原因', 3, ['运输损坏', '少件', '尺寸不符', '不喜欢']),
  own('wish', '客人希望', 4, ['补发配件', '换货', '退款']),
  own('visit', '上门时间', 5, [], '师傅上门前一天会再次电话确认'),
]

const always = [system('tmplateid', 1), system('description', 1), system('priority', 1)]
const general = [
  ...always,
  system('assignedids'),
  system('ccids'),
  system('expiretime'),
  system('attachment'),
]
const returns = [
  ...always,
  ...fields.map(({ name, label, type, extra }) => ({
    name,
    label,
    type,
    kind: 1 as const,
    required: 1 as const,
    values: extra,
  })),
  system('assignedids'),
  system('attachment'),
]

/** Every company starts with one template, since no work order can do without. */
export function addWorkOrderTemplates({ store, clock }: Office, samples: boolean): void {
  const { query } = store
  const now = clock.now().getTime()
  const add = (seq: number, name: string, remark: string, form: TemplateField[], settings: Assignment) => {
    const texts = { name, remark, fields: JSON.stringify(form), settings: JSON.stringify(settings) }
    store.run(
      query.insertInto('work_order_templates').values({ ...texts, seq, createtime: now, updatetime: now }),
    )
  }
  add(0, '通用工单', '', general, { mode: '0' })
  if (!samples) return
  for (const field of fields) store.run(query.insertInto('work_order_fields').values(field))
  const staff = store.all(query.selectFrom('agents').select(['id', 'operatorname']))
  const oids = staff.flatMap(({ id, operatorname }) =>
    ['赵敏', '周扬'].includes(operatorname) ? String(id) : [],
  )
  add(1, '退换货', '损坏、少件、尺寸不符，由售后轮流跟进', returns, { mode: '1', oids })
}
