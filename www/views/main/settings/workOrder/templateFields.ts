import type { SystemField, TemplateField, WorkOrderField } from '@/contract/workOrderTemplates'
import { systemFields, isSystemField } from '@/contract/workOrderTemplates'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_wotmp_MultiLang } from '@/www/i18n/main/settings/workorder/wotemplate'
import { fieldTypes } from './fieldTypes'

const common = Settings_MultiLang.getLngStr
const { getLngStr } = Settings_wotmp_MultiLang

/** Name and type of each field of the system. */
const known = (): Record<SystemField, [label: string, type: string]> => ({
  tmplateid: [common('menu_wotemplate'), common('selectsingle')],
  description: [getLngStr('wotmp_6'), common('multiline')],
  priority: [getLngStr('wotmp_24'), common('radio')],
  assignedids: [getLngStr('wotmp_23'), common('selectsingle')],
  ccids: [getLngStr('wotmp_22'), common('selectmultiple')],
  expiretime: [getLngStr('wotmp_25'), common('date')],
  attachment: [common('attachment'), common('attachment')],
})

export const typeOf = ({ name, type }: Pick<TemplateField, 'name' | 'type'>): string =>
  isSystemField(name) ? known()[name][1] : fieldTypes()[type]!

/** The system's own fields as a new template takes them. */
export const systemFormFields = (): TemplateField[] =>
  systemFields.map((name) => ({ name, label: known()[name][0], type: 0, kind: 0, required: 1, values: '' }))

/** What a template keeps of a field of the company's own, whatever becomes of that field. */
export const copyOf = ({ name, label, type, extra }: WorkOrderField): TemplateField => ({
  name,
  label,
  type,
  kind: 1,
  required: 1,
  values: extra,
})

/** Every form holds them. */
export const isFixed = ({ name }: TemplateField): boolean => name === 'tmplateid' || name === 'description'
/** Whether it has to be filled in can't be chosen. */
export const isSettled = (field: TemplateField): boolean => isFixed(field) || field.name === 'priority'
