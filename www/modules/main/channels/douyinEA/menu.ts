import { IconId, IconMessageReply, IconPhoto } from '@tabler/icons-vue'
import { DouYin_MultiLang } from '@/www/i18n/main/channels/douyinEA'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = DouYin_MultiLang

const folder = 'views/main/channels/douyinEA/manager'

/** Every page of a Douyin account; it is the file `<page>.screen.vue` in that folder. */
export const douyinMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('string63'),
    // Not offered yet, like the pictures: the page opens by its address alone.
    hide: true,
    child: [
      {
        title: getLngStr('string64'),
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/interact/autoReply`,
      },
    ],
  },
  {
    icon: 'marketing',
    title: getLngStr('string65'),
    hide: false,
    child: [
      {
        title: getLngStr('string66'),
        symbol: IconId,
        hide: false,
        href: `${folder}/marketing/messageCard`,
      },
    ],
  },
  {
    icon: 'material',
    title: getLngStr('string67'),
    hide: true,
    child: [{ title: getLngStr('string68'), symbol: IconPhoto, hide: false, href: `${folder}/material/pic` }],
  },
]
