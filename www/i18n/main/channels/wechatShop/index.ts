import { languageTable } from '@/www/i18n/languageTable'
import type cn from './wechatshop_cn.json'

/** Texts of the company's shops on WeChat. */
export const WechatShop_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wechatshop_*.json'))
