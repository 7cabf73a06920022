/*
 * Gives a company its work order templates and, where samples are wanted, the custom fields that
 * go with them. ownFields lists those fields and is read twice: forms turns them into entries of
 * the returns template, and addWorkOrderTemplates stores them as rows of their own. A template is
 * one row whose form and settings are JSON text. The agents must be in the store before this runs,
 * since the second template looks two of them up by name.
 */
import type { Flag } from '@/contract/sharedConfig'
import type { Assignment, TemplateField, WorkOrderField } from '@/contract/workOrderTemplates'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

type NewField = Omit<WorkOrderField, 'id'>

/**
 * The keys are the names of the system fields. The function system accepts no other name, so a new
 * system field needs its label here first.
 */
const labels = (t: Words) => ({
  tmplateid: t('工单模板', 'Template'),
  description: t('描述', 'Description'),
  priority: t('优先级', 'Priority'),
  assignedids: t('受理客服', 'Assigned to'),
  ccids: t('抄送客服', 'Copy to'),
  expiretime: t('截止时间', 'Due'),
  attachment: t('附件', 'Attachments'),
})

const system = (t: Words, name: keyof ReturnType<typeof labels>, required: Flag = 0): TemplateField => ({
  name,
  label: labels(t)[name],
  type: 0,
  kind: 0,
  required,
  values: '',
})

/**
 * Without options, extra stays empty instead of becoming "[]": orderno passes none, while reason
 * gets a JSON array of its four labels.
 */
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

const ownFields = (t: Words) => [
  own(
    'orderno',
    t('订单号', 'Order number'),
    0,
    [],
    t('商城订单详情页顶部的编号', 'Stands at the top of the order in the shop'),
  ),
  own('reason', t('原因', 'Reason'), 3, [
    t('运输损坏', 'Damaged in transit'),
    t('少件', 'Missing part'),
    t('尺寸不符', 'Wrong size'),
    t('不喜欢', 'Does not like it'),
  ]),
  own('wish', t('客人希望', 'Customer wants'), 4, [
    t('补发配件', 'Send the part'),
    t('换货', 'Exchange'),
    t('退款', 'Refund'),
  ]),
  own(
    'visit',
    t('上门时间', 'Visit'),
    5,
    [],
    t('师傅上门前一天会再次电话确认', 'The technician calls again the day before'),
  ),
]

/** The forms of both templates. */
function forms(t: Words) {
  // Hides the function own from here on. The options in extra become values, while remark and
  // state go only into the rows of work_order_fields. Kind 1 sets these entries apart from the 0
  // that system gives.
  const own = ownFields(t).map(({ name, label, type, extra }) => ({
    name,
    label,
    type,
    kind: 1 as const,
    // Not every return needs one.
    required: name === 'visit' ? (0 as const) : (1 as const),
    values: extra,
  }))
  const always = [system(t, 'tmplateid', 1), system(t, 'description', 1), system(t, 'priority', 1)]
  const [assigned, attachment] = [system(t, 'assignedids'), system(t, 'attachment')]
  return {
    general: [...always, assigned, system(t, 'ccids'), system(t, 'expiretime'), attachment],
    returns: [...always, ...own, assigned, attachment],
  }
}

/** Every company starts with one template, since no work order can do without. */
export function addWorkOrderTemplates({ store, clock }: Office, t: Words, samples: boolean): void {
  const { query } = store
  const { general, returns } = forms(t)
  // Both templates carry the same times, so seq is what tells their order.
  const now = clock.now().getTime()
  const add = (seq: number, name: string, remark: string, form: TemplateField[], settings: Assignment) => {
    const texts = { name, remark, fields: JSON.stringify(form), settings: JSON.stringify(settings) }
    store.run(
      query.insertInto('work_order_templates').values({ ...texts, seq, createtime: now, updatetime: now }),
    )
  }
  add(0, t.general, '', general, { mode: '0' })
  if (!samples) return
  for (const field of ownFields(t)) store.run(query.insertInto('work_order_fields').values(field))
  // Names are compared in the words of t, so the agents must have been added with the same words;
  // where none matches, oids stays empty.
  const staff = store.all(query.selectFrom('agents').select(['id', 'operatorname']))
  const oids = staff.flatMap(({ id, operatorname }) =>
    [t.zhao, t.zhou].includes(operatorname) ? String(id) : [],
  )
  add(
    1,
    t.returns,
    t('损坏、少件、尺寸不符，由售后轮流跟进', 'Damage, missing parts, wrong sizes. Support takes turns.'),
    returns,
    { mode: '1', oids },
  )
}
