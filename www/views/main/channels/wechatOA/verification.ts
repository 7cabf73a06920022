import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'

const { getLngStr } = WechatOA_MultiLang

/** By what the platform answers, from 0 on; all else is unverified. */
const texts = [
  'wechatoa_44',
  'wechatoa_45',
  'wechatoa_51',
  'wechatoa_46',
  'wechatoa_47',
  'wechatoa_48',
] as const

export const verificationText = (type: number): string => getLngStr(texts[type] ?? 'wechatoa_49')
