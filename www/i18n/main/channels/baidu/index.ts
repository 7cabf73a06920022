import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './baidu_cn.json'

/** Texts of the page that keeps consultation plans. */
export const Channels_Baidu_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./baidu_*.json'))
