import type { CodeAndFields } from '@/contract/answers'
import type { TemplateField, WorkOrderField } from '@/contract/workOrderTemplates'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { copyOf, systemFormFields } from './templateFields'

const listed = answersInTurn<CodeAndFields<{ list?: WorkOrderField[] }>>()
export const getFieldListCallback = listed.arrive

/** What a form can hold: the system's fields and the company's own that are in use. */
export async function offeredFields(): Promise<TemplateField[]> {
  const { list = [] } = await listed.after(() =>
    api.send('hostWorkOrder', 'getFieldList', { state: 0 }, 'JSWOTemplate.getFieldListCallback'),
  )
  return [...systemFormFields(), ...list.map(copyOf)]
}
