import { languageTable } from '@/www/i18n/languageTable'
import type cn from './records_cn.json'

/** Texts of the operation records. */
export const Settings_records_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./records_*.json'))
