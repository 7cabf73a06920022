import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './dialogueflow_cn.json'

/** Texts of the dialogue flows: their list, the canvas and the editors of nodes. */
export const DialogueFlow_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./dialogueflow_*.json'),
)
