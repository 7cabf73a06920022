import { languageTable } from '@/www/i18n/languageTable'
import type cn from './webhooks_cn.json'

/** Texts of the page for webhooks. */
export const Webhooks_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./webhooks_*.json'))
