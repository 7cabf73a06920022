import { languageTable } from '@/www/i18n/languageTable'
import type cn from './apis_cn.json'

/** Texts of the page for API keys. */
export const APIs_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./apis_*.json'))
