import { languageTable } from '@/www/i18n/languageTable'
import type cn from './chat_cn.json'

/** Texts of the conversation workbench that the main table lacks. */
export const Chat_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./chat_*.json'))
