import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './wechatcs_cn.json'

/** Texts of every page of WeChat customer service. */
export const WechatCS_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wechatcs_*.json'))
