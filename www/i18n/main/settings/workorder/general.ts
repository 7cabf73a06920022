import { languageTable } from '@/www/i18n/languageTable'
import type cn from './general_cn.json'

/** Texts of the page with the rules on repeated and escalated work orders. */
export const Settings_general_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./general_*.json'))
