import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './visitor_cn.json'

/** Texts of the chat page that visitors see. */
export const Visitor_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./visitor_*.json'))
