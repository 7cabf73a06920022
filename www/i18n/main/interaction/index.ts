import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './interaction_cn.json'

/** Texts of the visitor list, the marketing campaigns and the conversion goals. */
export const Interaction_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./interaction_*.json'))
