import { languageTable } from '@/www/i18n/languageTable'
import type cn from './dialoguerules_cn.json'

/** Texts of the page for rules of running conversations. */
export const Settings_dialogueRules_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./dialoguerules_*.json'),
)
