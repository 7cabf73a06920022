import { IconAppWindow, IconArticle, IconMessageReply, IconPhoto } from '@tabler/icons-vue'
import { WechatApplet_MultiLang } from '@/www/i18n/main/channels/wechatapplet'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = WechatApplet_MultiLang

const folder = 'views/main/channels/wechatApplet/manager'

/** Every page of a mini program; it is the file `<page>.screen.vue` in that folder. */
export const miniProgramMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('wechatapplet_34'),
    // Until mini programs answer by themselves there is only a draft of the page.
    hide: true,
    child: [
      {
        title: getLngStr('wechatapplet_35'),
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/interact/autoReply`,
      },
    ],
  },
  {
    icon: 'material',
    title: getLngStr('wechatapplet_38'),
    hide: false,
    child: [
      { title: getLngStr('wechatapplet_39'), symbol: IconPhoto, hide: false, href: `${folder}/material/pic` },
      {
        title: getLngStr('wechatapplet_40'),
        symbol: IconArticle,
        hide: false,
        href: `${folder}/material/imageText`,
      },
      {
        title: getLngStr('wechatapplet_41'),
        symbol: IconAppWindow,
        hide: false,
        href: `${folder}/material/appletCard`,
      },
    ],
  },
]
