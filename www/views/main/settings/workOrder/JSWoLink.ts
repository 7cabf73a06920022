/*
 * Supplies sample links, forms and fields, and the form definitions made from them for a preview.
 * `JSWoLink.lists` holds the links and forms reactively; `linkTable` and `formLinkTable` each put
 * fresh samples in place of one of the lists. `formFields` and `submittedFields` turn fields into
 * the shape that work-order templates use, and `formTexts` gives the words that go with them.
 */
import { reactive } from 'vue'
import type { TemplateField } from '@/contract/workOrderTemplates'
import { publish } from '@/www/common/requests/api'
import type { FormTexts } from '@/www/shared/workOrders/formTexts'

interface Made {
  id: number
  name: string
  crePerson: string
  creTime: string
  lastPerson: string
  lastTime: string
}
export type Link = Made & { status: 0 | 1 }
export type LinkForm = Made & { openName: string }
export interface CustomerField {
  id: number
  name: string
  type: string
  must: boolean
  sys: boolean
  /** Can be neither changed nor left out. */
  disable: boolean
}

const TIME = '2020-03-01 12:00:00'
/**
 * The part that links and forms share; only the id and the name differ from sample to sample.
 */
const made = (id: number, name: string): Made => ({
  id,
  name,
  crePerson: '陈晨',
  creTime: TIME,
  lastPerson: '李想',
  lastTime: TIME,
})

/**
 * A function and not a constant, so that each reset starts from new objects, free of earlier
 * edits. Ids are the place plus one: the statuses 0, 1, 1, 0 go to the links 1 to 4.
 */
export const sampleLinks = (): Link[] =>
  ([0, 1, 1, 0] as const).map((status, place) => ({ ...made(place + 1, '链接名称'), status }))

export const sampleForms = (): LinkForm[] =>
  [1, 2, 3, 4].map((id) => ({ ...made(id, `表单0${id}`), openName: `对外表单0${id}` }))

/**
 * Only the first field, the name, is locked through `disable`.
 */
export const sampleFields = (): CustomerField[] =>
  ['姓名', '电话', '邮箱', '地址', '年龄', '性别'].map((name, place) => ({
    id: place + 1,
    name,
    type: '单行文本',
    must: true,
    sys: true,
    disable: place === 0,
  }))

/**
 * Templates keep `required` as 1 or 0, hence the conversion from a boolean.
 */
const field = (name: string, label: string, type: TemplateField['type'], required = false) =>
  ({ name, label, type, kind: 1, required: required ? 1 : 0, values: '' }) satisfies TemplateField

/** What customers fill in behind a link, for its preview. */
export const submittedFields: readonly TemplateField[] = [
  field('customer', '姓名', 0, true),
  ...['description', 'priority', 'assignedids', 'expiretime', 'attachment'].map((name) => field(name, '', 0)),
  field('details', '富文本', 2),
]

/**
 * The customer's fields come first under names made from their ids, such as 'f3' for id 3, which
 * keeps them apart from the three fixed names after them.
 */
export const formFields = (fields: readonly CustomerField[]): TemplateField[] => [
  ...fields.map(({ id, name, must }) => field(`f${id}`, name, 0, must)),
  field('description', '', 1),
  field('details', '富文本', 2),
  field('attachment', '', 0),
]

export const formTexts: FormTexts = {
  labels: {
    description: '工单描述',
    priority: '优先级',
    assignedids: '受理客服',
    ccids: '抄送客服',
    expiretime: '截止时间',
    attachment: '附件',
  },
  priorities: ['低', '中', '高', '紧急'],
  missing: () => '',
  write: '请输入内容',
  bytes: '',
  tooLarge: () => '',
  uploadFailed: () => '',
}

/**
 * Links through which customers submit work orders, and the forms behind them. The page tries them out on samples:
 * nothing of it is stored.
 */
export const JSWoLink = publish('JSWoLink', {
  lists: reactive({ links: sampleLinks(), forms: sampleForms() }),

  // Replaces the whole list, so links added or changed since the last call are gone.
  linkTable: (): void => void (JSWoLink.lists.links = sampleLinks()),
  formLinkTable: (): void => void (JSWoLink.lists.forms = sampleForms()),
})
