import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './workorder_cn.json'

/** Texts of work orders that the main table lacks. */
export const WorkOrder_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./workorder_*.json'))
