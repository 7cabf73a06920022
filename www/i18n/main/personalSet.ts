import { languageTable } from '@/www/i18n/languageTable'
import type cn from './personalset_cn.json'

/** Texts of the personal settings. */
export const PersonalSet_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./personalset_*.json'))
