import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './webhooks_cn.json'

/** Texts of the page for webhooks. */
export const Webhooks_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./webhooks_*.json'))
