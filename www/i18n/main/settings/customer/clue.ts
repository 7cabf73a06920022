import { languageTable } from '@/www/i18n/languageTable'
import type cn from './clue_cn.json'

/** Texts of the page that settles what becomes of leads. */
export const Settings_Clue_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./clue_*.json'))
