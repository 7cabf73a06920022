import { languageTable } from '@/www/i18n/languageTable'
import type cn from './wofield_cn.json'

/** Texts of the page that keeps the company's work-order fields. */
export const Settings_wofield_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wofield_*.json'))
