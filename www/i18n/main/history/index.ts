import type cn from '@/contract/languages/history/history_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of past conversations that the main table lacks. */
export const History_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/history/history_*.json'),
)
