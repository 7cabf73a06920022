import { languageTable } from '@/www/i18n/languageTable'
import type cn from './wechatapplet_cn.json'

/** Texts of every page of mini programs. */
export const WechatApplet_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./wechatapplet_*.json'),
)
