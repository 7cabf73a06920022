import { languageTable } from '@/www/i18n/languageTable'
import type cn from './start_cn.json'

/** The text of a tab without a window. */
export const Start_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./start_*.json'))
