import type cn from '@/contract/languages/dialogueflow/dialogueflow_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of the dialogue flows: their list, the canvas and the editors of nodes. */
export const DialogueFlow_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/dialogueflow/dialogueflow_*.json'),
)
