import { languageTable } from '@/www/i18n/languageTable'
import type cn from './preventmalicious_cn.json'

/** Texts of the page for protection against malicious visitors. */
export const Settings_preventmal_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./preventmalicious_*.json'),
)
