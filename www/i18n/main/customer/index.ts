import { languageTable } from '@/www/i18n/languageTable'
import type cn from './customer_cn.json'

/** Texts of the customer screen that the main table lacks. */
export const Customer_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./customer_*.json'))
