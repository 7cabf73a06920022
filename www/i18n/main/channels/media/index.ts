import { languageTable } from '@/www/i18n/languageTable'
import type cn from './media_cn.json'

/** Texts of the libraries of LINE accounts and Messenger pages, beside those that all libraries have. */
export const Media_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./media_*.json'))
