import type cn from '@/contract/languages/wechatoa/wechatoa_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of every page of official accounts. */
export const WechatOA_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/wechatoa/wechatoa_*.json'),
)
