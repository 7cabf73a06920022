import { languageTable } from '@/www/i18n/languageTable'
import type cn from './wechatcs_cn.json'

/** Texts of the accounts of WeChat customer service and their pages. */
export const WechatCS_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wechatcs_*.json'))
