import { Channels_MultiLang } from '@/www/i18n/main/channels'
import type { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import type { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'

/** The tables of Kuaishou and Xiaohongshu name the texts of their card pages alike. */
export const cardPageTexts = ({ getLngStr }: typeof KuaiShou_MultiLang | typeof XiaoHongShu_MultiLang) => ({
  copy: getLngStr('string41'),
  copying: getLngStr('string43'),
  delete: getLngStr('string27'),
  question: getLngStr('string42'),
  empty: Channels_MultiLang.getLngStr('cards_origin', getLngStr('string41')),
})
