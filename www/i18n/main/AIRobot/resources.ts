import { languageTable } from '@/www/i18n/languageTable'
import type cn from './resources_cn.json'

/** Texts of the pages for what flows use: intents, entities, variables, and sensitive words. */
export const Resources_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./resources_*.json'))
