import { IconId, IconLink, IconMessageReply } from '@tabler/icons-vue'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const folder = 'views/main/channels/wechatCS/manager/interact'

/** Every page of an enterprise's customer service; it is the file `<page>.screen.vue` in that folder. */
export const serviceMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: '智能互动',
    hide: false,
    child: [
      {
        title: '自动回复',
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/autoReply`,
      },
      { title: '客服链接', symbol: IconLink, hide: false, href: `${folder}/customLink` },
      { title: '客服名片', symbol: IconId, hide: false, href: `${folder}/cusSerCard` },
    ],
  },
]
