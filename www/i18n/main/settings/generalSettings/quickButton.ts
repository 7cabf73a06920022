import { languageTable } from '@/www/i18n/languageTable'
import type cn from './quickButton_cn.json'

/** Texts of the page that keeps quick buttons. */
export const Settings_quickButton_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./quickButton_*.json'),
)
