import type cn from '@/contract/languages/visitor/visitor_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of the chat page that visitors see. Every visitor loads the names of these files, so they are kept short. */
export const Visitor_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./visitor_*.json', { base: '../../../contract/languages/visitor' }),
)
