import { languageTable } from '@/www/i18n/languageTable'
import type cn from './searchpage_cn.json'

/** Texts of the workbench's search. */
export const SearchPage_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./searchpage_*.json'))
