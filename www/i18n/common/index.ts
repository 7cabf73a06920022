import { languageTable } from '@/www/i18n/languageTable'
import type cn from './about_cn.json'

/** Texts of the about box. */
export const About_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./about_*.json'))
