import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './history_cn.json'

/** Texts of past conversations that the main table lacks. */
export const History_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./history_*.json'))
