import { languageTable } from '@/www/i18n/languageTable'
import type cn from './loginrestrictions_cn.json'

/** Texts of the page that limits from where agents may sign in. */
export const Settings_loginlim_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./loginrestrictions_*.json'),
)
