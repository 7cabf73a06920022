import { languageTable } from '@/www/i18n/languageTable'
import type cn from './extendfunction_cn.json'

/** Texts of the page for what agents and visitors can do in a conversation. */
export const Settings_extendfunction_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./extendfunction_*.json'),
)
