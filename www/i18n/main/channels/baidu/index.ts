import { languageTable } from '@/www/i18n/languageTable'
import type cn from './baidu_cn.json'

/** Texts of the page that keeps consultation plans. */
export const Channels_Baidu_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./baidu_*.json'))
