import { languageTable } from '@/www/i18n/languageTable'
import type cn from './company_cn.json'

/** Texts of the page that tells who the company is. */
export const Settings_Company_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./company_*.json'))
