import { languageTable } from '@/www/i18n/languageTable'
import type cn from './property_cn.json'

/** Texts of the page that keeps customer tags. */
export const Settings_Property_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./property_*.json'),
)
