import { languageTable } from '@/www/i18n/languageTable'
import type cn from './messageset_cn.json'

/** Texts of the page for leave messages. */
export const Settings_messageset_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./messageset_*.json'),
)
