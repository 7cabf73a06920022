import { languageTable } from '@/www/i18n/languageTable'
import type cn from './roles_cn.json'

/** Texts of the page that keeps roles, with the names of all rights. */
export const Settings_Roles_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./roles_*.json'))
