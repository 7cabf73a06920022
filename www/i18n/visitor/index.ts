import type cn from '@/contract/languages/visitor/visitor_cn.json'
import { languageTable } from '@/www/modules/common/languageTable'

/** Texts of the chat page that visitors see. */
export const Visitor_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/visitor/visitor_*.json'),
)
