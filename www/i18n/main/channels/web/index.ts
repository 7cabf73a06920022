import { languageTable } from '@/www/i18n/languageTable'
import type cn from './web_cn.json'

/** Texts of the pages that list and configure web chat widgets. */
export const Settings_Web_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./web_*.json'))
