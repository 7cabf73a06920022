import type { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import type { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'

/** The tables of Kuaishou and Xiaohongshu name the texts of their account pages alike. */
export const accountTexts = ({ getLngStr }: typeof KuaiShou_MultiLang | typeof XiaoHongShu_MultiLang) => ({
  texts: {
    connect: getLngStr('string3'),
    title: getLngStr('string1'),
    text: getLngStr('string2'),
    search: getLngStr('string7'),
    name: getLngStr('string31'),
    state: getLngStr('string32'),
    stateHelp: getLngStr('string33'),
    expired: getLngStr('string16'),
    normal: getLngStr('string17'),
    time: getLngStr('string34'),
    manage: getLngStr('string20'),
    unbind: getLngStr('string23'),
  },
  notice: getLngStr('string8'),
  postback: {
    title: getLngStr('string35'),
    help: getLngStr('string36'),
    on: getLngStr('string18'),
    off: getLngStr('string19'),
    turnOn: getLngStr('string21'),
    turnOff: getLngStr('string22'),
  },
})
