import { languageTable } from '@/www/i18n/languageTable'
import type cn from './platforms_cn.json'

/** Texts of the page that stands in for platforms. */
export const Platforms_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./platforms_*.json'))
