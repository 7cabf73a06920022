import { accessway } from '@/contract/enums'
import { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'
import { platform } from './platforms'

const ofKuaishou = ['string12', 'string13', 'string14', 'string15'] as const
const ofXiaohongshu = ['string12', 'string13', 'string15', 'string14', 'string44'] as const

/** What the workbench calls cards of a type, so that the owner finds them there. */
export const kindName = (card_type: number): string =>
  platform.channel === accessway.kuaishou
    ? KuaiShou_MultiLang.getLngStr(ofKuaishou[card_type]!)
    : XiaoHongShu_MultiLang.getLngStr(ofXiaohongshu[card_type]!)
