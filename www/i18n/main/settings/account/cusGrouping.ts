import { languageTable } from '@/www/i18n/languageTable'
import type cn from './cusGrouping_cn.json'

/** Texts of the page that keeps agents and their groups. */
export const Settings_CusGroup_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./cusGrouping_*.json'),
)
