import { languageTable } from '@/www/i18n/languageTable'
import type cn from './logs_cn.json'

/** Texts of the login log. */
export const Settings_logs_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./logs_*.json'))
