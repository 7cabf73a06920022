import { reactive } from 'vue'
import { chosenIn } from '@/contract/chosenIn'
import type { Attachment, TemplateFieldValue } from '@/contract/workOrders'
import type { NewWorkOrder } from '@/contract/workOrderRequests'
import type { TemplateField, WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { serviceTime } from '@/www/common/util/clock'
import { htmlToPlain } from '@/www/common/util/plainText'
import { get_id_groups, type ChosenItem } from '@/www/shared/cascader/choice'

/** A due date that is chosen without a time lasts to the end of its day. */
export const END_OF_DAY = new Date(2000, 0, 1, 23, 59, 59)
/** Nothing can become due on it any more. */
export const isPastDay = (day: Date): boolean => new Date(day).setHours(24, 0, 0, 0) <= serviceTime()

/** What a form needs of its template. */
export type FormTemplate = Pick<WorkOrderTemplate, 'id' | 'name' | 'fields'>

/** What each kind of field holds. Those of the system are told by their name, the company's own by their type. */
interface Values {
  description: string
  priority: NonNullable<NewWorkOrder['priority']>
  /** One group, or one agent in a group. */
  assignedids: ChosenItem[]
  ccids: ChosenItem[]
  expiretime: number | undefined
  attachment: Attachment[]
  line: string
  lines: string
  richtext: string
  choice: string
  /** Joined by commas. */
  choices: string
  time: number | undefined
}

export type FormField = {
  [Control in keyof Values]: { control: Control; field: TemplateField; value: Values[Control] }
}[keyof Values]

type Control = FormField['control']

const systemControls = [
  'description',
  'priority',
  'assignedids',
  'ccids',
  'expiretime',
  'attachment',
] as const
const customControls = ['line', 'lines', 'richtext', 'choice', 'choices', 'time'] as const

const blank: { [C in Control]: () => Values[C] } = {
  description: () => '',
  priority: () => '0',
  assignedids: () => [],
  ccids: () => [],
  expiretime: () => undefined,
  attachment: () => [],
  line: () => '',
  lines: () => '',
  richtext: () => '',
  choice: () => '',
  choices: () => '',
  time: () => undefined,
}

/** The template itself is chosen above the form. */
const TEMPLATE = 'tmplateid'

function controlOf({ name, type }: TemplateField): Control | undefined {
  return name === TEMPLATE ? undefined : (systemControls.find((one) => one === name) ?? customControls[type])
}

/** What was filled in where the template before had the same field, as far as it can still be chosen. */
function kept(control: Control, { name, values }: TemplateField, before: readonly FormField[]) {
  const same = before.find((one) => one.field.name === name && one.control === control)
  const choices = JSON.parse(values || '[]') as string[]
  const isGone =
    (same?.control === 'choice' && !choices.includes(same.value)) ||
    (same?.control === 'choices' && !chosenIn(choices, same.value))
  return isGone ? undefined : same?.value
}

/**
 * A form with the fields of a template, empty but for what both have where it replaces one that is filled in;
 * `WorkOrderForm.vue` shows it.
 */
export function newForm({ id, fields }: Omit<FormTemplate, 'name'>, before: readonly FormField[] = []) {
  return reactive({
    templateid: String(id),
    fields: (JSON.parse(fields) as TemplateField[]).flatMap((field) => {
      const control = controlOf(field)
      const value = control && (kept(control, field, before) ?? blank[control]())
      return control ? [{ control, field, value } as FormField] : []
    }),
  })
}

export type WorkOrderForm = ReturnType<typeof newForm>

/** A picture says something too, tags without any text don't. */
const writtenIn = (markup: string) => (htmlToPlain(markup) || /<img\b/i.test(markup) ? markup : undefined)

const isEmpty = ({ control, value }: FormField): boolean =>
  control === 'richtext' ? !writtenIn(value) : Array.isArray(value) ? !value.length : !value

export const isRequired = ({ control, field }: FormField): boolean =>
  control === 'description' || Number(field.required) === 1

/** The first field that has to be filled in; the description goes before all others. */
export function missingField({ fields }: WorkOrderForm): FormField | undefined {
  const missing = fields.filter((field) => isRequired(field) && isEmpty(field))
  return missing.find(({ control }) => control === 'description') ?? missing[0]
}

const isCustom = ({ control }: FormField) => customControls.some((one) => one === control)

function customValue({ control, field, value }: FormField): TemplateFieldValue {
  const { name, label, type } = field
  const given = control === 'richtext' ? writtenIn(value) : (value as string | number | undefined)
  return { name, label, type, value: given }
}

/** What a field of the system adds to the request. */
function systemPart({ control, value }: FormField): Partial<NewWorkOrder> {
  switch (control) {
    case 'description':
      return { description: value }
    case 'priority':
      return { priority: value }
    case 'assignedids': {
      const { level_1_ids, level_2_ids } = get_id_groups(value)
      return { state: 1, assignedgid: Number(level_1_ids[0] ?? 0), assignedoid: Number(level_2_ids[0] ?? 0) }
    }
    case 'ccids':
      return { ccids: get_id_groups(value).level_2_ids.join(',') }
    case 'expiretime':
      return value ? { expiretime: value } : {}
    case 'attachment':
      return { attachment: JSON.stringify(value) }
    default:
      return {}
  }
}

export type OrderedFor = Pick<NewWorkOrder, 'visitorid' | 'accessway'>

/** The request for a new work order. */
export function requestOf({ templateid, fields }: WorkOrderForm, visitor: OrderedFor): NewWorkOrder {
  return Object.assign(
    {
      tmplateid: templateid,
      description: '',
      ...visitor,
      ccids: '',
      extra: JSON.stringify(fields.filter(isCustom).map(customValue)),
      attachment: '',
      followids: '',
    },
    ...fields.map(systemPart),
  ) as NewWorkOrder
}
