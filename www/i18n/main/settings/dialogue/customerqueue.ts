import { languageTable } from '@/www/i18n/languageTable'
import type cn from './customerqueue_cn.json'

/** Texts of the page for the queue of visitors. */
export const Settings_customerQueue_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./customerqueue_*.json'),
)
