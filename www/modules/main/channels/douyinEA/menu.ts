import { IconId } from '@tabler/icons-vue'
import { DouYin_MultiLang } from '@/www/i18n/main/channels/douyinEA'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = DouYin_MultiLang

/** Every page of a Douyin account; it is the file `<page>.screen.vue` in that folder. */
export const douyinMenus = (): SectionGroup[] => [
  {
    icon: 'marketing',
    title: getLngStr('string65'),
    hide: false,
    child: [
      {
        title: getLngStr('string66'),
        symbol: IconId,
        hide: false,
        href: 'views/main/channels/douyinEA/manager/marketing/messageCard',
      },
    ],
  },
]
