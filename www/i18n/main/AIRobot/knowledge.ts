import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './knowledge_cn.json'

/** Texts of the knowledge bases and of what they hold. */
export const Knowledge_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./knowledge_*.json'))
