import type cn from '@/contract/languages/workorder/workorder_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of work orders that the main table lacks. */
export const WorkOrder_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/workorder/workorder_*.json'),
)
