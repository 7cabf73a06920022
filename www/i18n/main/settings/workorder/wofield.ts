import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './wofield_cn.json'

/** Texts of the page that keeps the company's work-order fields. */
export const Settings_wofield_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wofield_*.json'))
