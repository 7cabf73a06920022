import { languageTable } from '@/www/i18n/languageTable'
import type cn from './dialoguelables_cn.json'

/** Texts of the page for conversation labels. */
export const Settings_dialogueLables_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./dialoguelables_*.json'),
)
