import { languageTable } from '@/www/i18n/languageTable'
import type cn from './leavemessage_cn.json'

/** Texts of what visitors have left. */
export const Leavemessage_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./leavemessage_*.json'),
)
