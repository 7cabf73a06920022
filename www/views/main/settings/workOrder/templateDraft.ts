import { reactive } from 'vue'
import type { Assignment, TemplateField, WorkOrderTemplate } from '@/contract/workOrderTemplates'
import { Settings_wotmp_MultiLang } from '@/www/i18n/main/settings/workorder/wotemplate'
import { findById } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { systemFormFields } from './templateFields'
import { saveTemplate } from './templateList'

const { getLngStr } = Settings_wotmp_MultiLang

/** A template while it is put together. */
export interface TemplateDraft {
  /** 0 for a new one. */
  id: number
  name: string
  remark: string
  fields: TemplateField[]
  mode: Assignment['mode']
  /** The agents who get its work orders in turn. */
  oids: string[]
}

export const newTemplate = (): TemplateDraft =>
  reactive({ id: 0, name: '', remark: '', fields: systemFormFields(), mode: '0', oids: [] })

/** Agents who are gone are left out. */
export function editTemplate({ id, name, remark, fields, settings }: WorkOrderTemplate): TemplateDraft {
  const assignment = JSON.parse(settings) as Assignment
  const oids = assignment.mode === '1' ? assignment.oids : []
  return reactive({
    id,
    name,
    remark,
    fields: JSON.parse(fields) as TemplateField[],
    mode: assignment.mode,
    oids: oids.filter((oid) => findById(JSConfig.OperatorList, oid)),
  })
}

/** What keeps the agent from going on to the next step, or from saving. */
export function refusalOf({ name, mode, oids }: TemplateDraft, step: number): Refusal | undefined {
  if (step === 0 && !name) return { field: 'name', text: getLngStr('wotmp_19') }
  if (step === 2 && mode === '1' && !oids.length) return { field: 'agents', text: getLngStr('wotmp_18') }
  return undefined
}

export function saveDraft({ id, name, remark, fields, mode, oids }: TemplateDraft): Promise<boolean> {
  const assignment: Assignment = mode === '0' ? { mode } : { mode, oids }
  const texts = { fields: JSON.stringify(fields), settings: JSON.stringify(assignment) }
  return saveTemplate(id, { name, remark, ...texts })
}
