import { languageTable } from '@/www/i18n/languageTable'
import type cn from './analysis_cn.json'

/** Texts of the reports. */
export const Analysis_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./analysis_*.json'))
