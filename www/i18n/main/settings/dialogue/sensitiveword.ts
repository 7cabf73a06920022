import { languageTable } from '@/www/i18n/languageTable'
import type cn from './sensitiveword_cn.json'

/** Texts of the page for sensitive words. */
export const Settings_sensitiveWord_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./sensitiveword_*.json'),
)
