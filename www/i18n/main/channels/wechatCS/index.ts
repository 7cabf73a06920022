import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './wechatcs_cn.json'

/** The texts of WeChat customer service in every language. Its pages show the Chinese ones, as the platform does. */
export const WechatCS_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wechatcs_*.json'))
