import { languageTable } from '@/www/i18n/languageTable'
import type cn from './distribution_cn.json'

/** Texts of the page that settles who gets new conversations. */
export const Settings_distribution_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./distribution_*.json'),
)
