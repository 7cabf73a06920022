/*
 * Gathers the translated labels, priorities and messages that the shared work-order form needs, so
 * that the form itself knows no language keys. Fixed texts are looked up when the function is
 * called, those with a size, name or field only when the form asks for them.
 */
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import type { FormTexts } from '@/www/shared/workOrders/formTexts'

const missing = {
  description: 'chat_189',
  assignedids: 'chat_190',
  ccids: 'chat_191',
  expiretime: 'chat_192',
  attachment: 'chat_193',
} as const

/** The words of the work-order form in the workbench. */
export function workOrderTexts(): FormTexts {
  const { getLngStr } = Chat_MultiLang
  return {
    labels: {
      description: getLngStr('chat_95').replace('*', ''),
      priority: getLngStr('chat_97'),
      assignedids: getLngStr('chat_96'),
      ccids: getLngStr('chat_102'),
      expiretime: getLngStr('chat_103'),
      attachment: getLngStr('chat_104'),
    },
    priorities: [getLngStr('chat_98'), getLngStr('chat_99'), getLngStr('chat_100'), getLngStr('chat_101')],
    missing: ({ control, field }) => {
      // The cast lets a control through that has no entry in `missing`; its key is undefined, and
      // the general sentence with the field's label is used.
      const key = missing[control as keyof typeof missing]
      return key ? getLngStr(key) : getLngStr('order_missing', field.label)
    },
    write: getLngStr('chat_182'),
    bytes: getLngStr('order_bytes'),
    tooLarge: (size) => getLngStr('chat_186', size),
    uploadFailed: (name) => getLngStr('chat_187', name),
  }
}
