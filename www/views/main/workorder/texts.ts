/*
 * Gathers the words of the creation form from the work order texts, looked up anew at each call of
 * `formTexts`. A required field left blank gets a message of its own where the table has one,
 * otherwise a general one.
 */
import { WorkOrder_MultiLang } from '@/www/i18n/main/workorder'
import type { FormTexts } from '@/www/shared/workOrders/formTexts'
import { levelOption } from './codes'

const missing = {
  description: 'string53',
  assignedids: 'string55',
  ccids: 'string56',
  expiretime: 'string57',
  attachment: 'string58',
} as const

/** The words of the creation form. */
export function formTexts(): FormTexts {
  const { getLngStr } = WorkOrder_MultiLang
  return {
    labels: {
      description: getLngStr('string28'),
      priority: getLngStr('string26'),
      assignedids: getLngStr('string22'),
      ccids: getLngStr('string23'),
      expiretime: getLngStr('string27'),
      attachment: getLngStr('string30'),
    },
    priorities: levelOption().map(({ name }) => name) as [string, string, string, string],
    missing: ({ control, field }) => {
      // The cast hides that `control` may not be in the table. `ccids` gives `string56`; an
      // unknown control gives undefined, and the field's label is named instead.
      const key = missing[control as keyof typeof missing]
      return key ? getLngStr(key) : getLngStr('string59', field.label)
    },
    write: getLngStr('string67'),
    bytes: getLngStr('string18'),
    tooLarge: (size) => getLngStr('string50', size),
    uploadFailed: (name) => getLngStr('string51', name),
  }
}
