import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './settings_cn.json'

/** Texts that all settings pages share: their titles, and the words that return on them. */
export const Settings_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./settings_*.json'))
