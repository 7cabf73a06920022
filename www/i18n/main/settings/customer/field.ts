import { languageTable } from '@/www/i18n/languageTable'
import type cn from './field_cn.json'

/** Texts of the page that keeps customer fields. */
export const Settings_Field_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./field_*.json'))
