/*
 * Builds the document that a new automation starts from: a trigger and a start joined by one line,
 * titled in the language loaded at the call.
 */
import type { FlowDocument } from '@/contract/flows/document'
import { startPair } from '@/contract/flows/startPair'
import { Automation_MultiLang } from '@/www/i18n/main/automation'

const { getLngStr } = Automation_MultiLang

export const blankAutomation = (): FlowDocument => {
  const titles = { start: getLngStr('node_index_12'), trigger: getLngStr('node_index_13') }
  const { start, trigger, line } = startPair(titles)
  return { cells: [trigger, start, line] }
}
