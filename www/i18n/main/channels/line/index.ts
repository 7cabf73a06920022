import { languageTable } from '@/www/i18n/languageTable'
import type cn from './line_cn.json'

/** Texts of the LINE accounts and their menu. */
export const Line_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./line_*.json'))
