import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './logs_cn.json'

/** Texts of the login log. */
export const Settings_logs_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./logs_*.json'))
