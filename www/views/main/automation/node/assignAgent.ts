/*
 * Lists the choices for handing conversations to agents. They are functions, so each call looks
 * the names up in the language loaded then, not when the module loads. `as const` keeps each
 * `value` a literal number, so the compiler can tell the choices apart; the ids of `appliesTo` are
 * text.
 */
import { Automation_MultiLang } from '@/www/i18n/main/automation'

const { getLngStr } = Automation_MultiLang

/** How agents share. */
export const schemes = () => [
  { value: 0 as const, name: getLngStr('node_assgin_8'), note: getLngStr('node_assgin_9') },
  { value: 1 as const, name: getLngStr('node_assgin_10'), note: getLngStr('node_assgin_11') },
  { value: 2 as const, name: getLngStr('node_assgin_12'), note: getLngStr('node_assgin_13') },
  { value: 3 as const, name: getLngStr('node_assgin_14'), note: getLngStr('node_assgin_15') },
]

/** What becomes of conversations that none of them can take. */
export const busyWays = () => [
  { value: 0 as const, name: getLngStr('node_assgin_17') },
  { value: 1 as const, name: getLngStr('node_assgin_18'), note: getLngStr('node_assgin_19') },
  { value: 2 as const, name: getLngStr('node_assgin_20') },
]

/** Which conversations it hands over. */
export const appliesTo = () => [
  { id: '1', name: getLngStr('node_assgin_22') },
  { id: '2', name: getLngStr('node_assgin_23') },
]
