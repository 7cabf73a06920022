import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { identity } from '@/www/shared/config/identity'
import { storage } from '@/www/shared/config/storage'

const { getLngStr } = Automation_MultiLang

/** What the quick start explains, one after the other. */
export const dataGuides = () => [
  { title: getLngStr('node_index_13'), short: getLngStr('node_index_36'), text: getLngStr('node_index_41') },
  { title: getLngStr('node_index_1'), short: getLngStr('node_index_37'), text: getLngStr('node_index_42') },
  { title: getLngStr('node_index_8'), short: getLngStr('node_index_38'), text: getLngStr('node_index_43') },
  { title: getLngStr('node_index_39'), short: getLngStr('node_index_40'), text: getLngStr('node_index_44') },
]

const KEY = 'automation_guide'

interface Known {
  operatorid: string
  /** The agent has said so. */
  state: boolean
}

/** It shows by itself until the agent knows it. */
export function isGuideNeeded(): boolean {
  const known = storage.get<Known>(KEY)
  return !known || (String(known.operatorid) === identity.operatorid && !known.state)
}

export const rememberGuide = (): boolean =>
  storage.set(KEY, { operatorid: identity.operatorid, state: true } satisfies Known)
