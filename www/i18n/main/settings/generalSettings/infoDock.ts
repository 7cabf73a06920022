import { languageTable } from '@/www/i18n/languageTable'
import type cn from './infoDock_cn.json'

/** Texts of the page that docks other systems. */
export const Settings_infoDock_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./infoDock_*.json'),
)
