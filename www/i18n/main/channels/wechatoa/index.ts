import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './wechatoa_cn.json'

/** Texts of every page of official accounts. */
export const WechatOA_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./wechatoa_*.json'))
