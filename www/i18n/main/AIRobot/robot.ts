import { languageTable } from '@/www/i18n/languageTable'
import type cn from './robot_cn.json'

/** Texts of the AI employees: their list and the pages of one. */
export const Robot_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./robot_*.json'))
