import type cn from '@/contract/languages/settings/settings_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts that all settings pages share: their titles, and the words that return on them. */
export const Settings_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/settings/settings_*.json'),
)
