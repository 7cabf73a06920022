import type cn from '@/contract/languages/knowledge/knowledge_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of the knowledge bases and of what they hold. */
export const Knowledge_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/knowledge/knowledge_*.json'),
)
