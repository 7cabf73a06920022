import { languageTable } from '@/www/i18n/languageTable'
import type cn from './automation_cn.json'

/** Texts of the automations: their list, and what only their designer has. */
export const Automation_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./automation_*.json'))
