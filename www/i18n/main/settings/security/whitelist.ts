import { languageTable } from '@/www/i18n/languageTable'
import type cn from './whitelist_cn.json'

/** Texts of the page with the domains on which visitors may begin a conversation. */
export const Settings_whiteList_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./whitelist_*.json'),
)
