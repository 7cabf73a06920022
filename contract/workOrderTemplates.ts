import { z } from 'zod'
import { flag, json, jsonText, numeric, text } from './schemas'

/** What every form of a work order can hold; the company adds fields of its own. */
export const systemFields = [
  'tmplateid',
  'description',
  'priority',
  'assignedids',
  'ccids',
  'expiretime',
  'attachment',
] as const
export type SystemField = (typeof systemFields)[number]

export const isSystemField = (name: string): name is SystemField => systemFields.includes(name as SystemField)

/** No form can do without them. */
const always: readonly SystemField[] = ['tmplateid', 'description']

/** 0 line, 1 lines, 2 rich text, 3 single choice, 4 multiple choice, 5 date. */
const fieldType = z.literal([0, 1, 2, 3, 4, 5])
export const hasOptions = (type: number): boolean => type === 3 || type === 4

/** A field of the company's own. */
export interface WorkOrderField {
  id: number
  /** The key by which open interfaces know it; it stays for good, like the type. */
  name: string
  label: string
  type: z.output<typeof fieldType>
  /** Option texts as JSON text; empty for types without any. */
  extra: string
  remark: string
  /** 0 in use, 1 archived. */
  state: 0 | 1
}

const options = jsonText(z.array(text(10_000, 1)).min(1).max(1_000)).transform((list) => JSON.stringify(list))

export const fieldState = numeric.pipe(flag)
export const newField = z
  .object({
    extra: options.optional(),
    remark: text(200),
    name: z.string().regex(/^\w{1,20}$/),
    label: text(20, 1),
    type: fieldType,
    state: fieldState,
  })
  .refine(({ type, extra }) => !hasOptions(type) || extra)
export const changedField = newField.safeExtend({ id: numeric })
export type FieldInput = z.input<typeof newField>

/** "count error": there are as many as a company can have. "name error": another field has the key. */
export interface SettingRefusal {
  description: 'count error' | 'name error'
}

const templateField = z.object({
  /** A system field such as `priority`, or the key of a custom field. */
  name: text(20, 1),
  label: text(200),
  /** Of custom fields; 0 for those of the system. */
  type: fieldType,
  /** 0 system, 1 custom. */
  kind: flag,
  required: flag,
  /** Option texts as JSON text, as the field had them when the template took it. */
  values: json,
})
export type TemplateField = z.output<typeof templateField>

/** Who gets a work order that nobody is named for: nobody yet, or the agents in turn. */
const assignment = z.union([
  z.object({ mode: z.literal(['0', 0]) }).transform(() => ({ mode: '0' as const })),
  z
    .object({ mode: z.literal(['1', 1]), oids: z.array(numeric.transform(String)).min(1).max(1_000) })
    .transform(({ oids }) => ({ mode: '1' as const, oids })),
])
export type Assignment = z.output<typeof assignment>

export interface WorkOrderTemplate {
  id: number
  name: string
  remark: string
  /** A list of `TemplateField` as JSON text, in the order of the form. */
  fields: string
  /** `Assignment` as JSON text. */
  settings: string
  /** Agents; 0 the service itself. */
  creator: number
  createtime: number
  updateby: number
  updatetime: number
}

const formFields = z
  .array(templateField)
  .max(200)
  .refine((fields) => always.every((name) => fields.some((field) => field.name === name)))
  .refine((fields) => new Set(fields.map(({ name }) => name)).size === fields.length)

export const newTemplate = z.object({
  name: text(1_000, 1),
  remark: text(),
  fields: jsonText(formFields).transform((fields) => JSON.stringify(fields)),
  settings: jsonText(assignment).transform((settings) => JSON.stringify(settings)),
})
export const changedTemplate = newTemplate.extend({ id: numeric })
export type TemplateInput = z.input<typeof newTemplate>

/** The place of every template, from 0. */
export const templatePlaces = jsonText(
  z.array(z.object({ id: numeric, seq: z.int().nonnegative() })).max(1_000),
)
