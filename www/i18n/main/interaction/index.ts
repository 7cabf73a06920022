import { languageTable } from '@/www/i18n/languageTable'
import type cn from './interaction_cn.json'

/** Texts of the visitor list, the marketing campaigns and the conversion goals. */
export const Interaction_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./interaction_*.json'))
