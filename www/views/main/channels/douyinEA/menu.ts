/*
 * Builds the menu of a Douyin account: first the groups of the shared short video menu, made from
 * this channel's folder, titles and one card page, then a group for material that stays hidden.
 * Each call makes a new list.
 */
import { IconId, IconPhoto } from '@tabler/icons-vue'
import { DouYin_MultiLang } from '@/www/i18n/main/channels/douyinEA'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'
import { shortVideoMenu } from '@/www/shared/shortVideos/shortVideoMenu'

const { getLngStr } = DouYin_MultiLang

/** Every page of a Douyin account. */
export const douyinMenus = (): SectionGroup[] => [
  ...shortVideoMenu({
    folder: 'douyinEA',
    interact: getLngStr('string63'),
    autoReply: getLngStr('string64'),
    marketing: getLngStr('string65'),
    cards: [{ page: 'messageCard', title: getLngStr('string66'), symbol: IconId }],
  }),
  {
    icon: 'material',
    title: getLngStr('string67'),
    // Not offered yet, like the automatic replies.
    hide: true,
    child: [
      {
        title: getLngStr('string68'),
        symbol: IconPhoto,
        hide: false,
        href: 'views/main/channels/douyinEA/manager/material/pic',
      },
    ],
  },
]
