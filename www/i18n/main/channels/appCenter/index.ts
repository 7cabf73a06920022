import { languageTable } from '@/www/i18n/languageTable'
import type cn from './appcenter_cn.json'

/** Texts of the tools that companies can install. */
export const AppCenter_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./appcenter_*.json'))
