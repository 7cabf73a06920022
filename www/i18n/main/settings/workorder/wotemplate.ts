import { languageTable } from '@/www/i18n/languageTable'
import type cn from './wotemplate_cn.json'

/** Texts of the page that keeps the templates of work orders. */
export const Settings_wotmp_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./wotemplate_*.json'),
)
