/*
 * Builds the navigator's single section group for a mini program's material pages, looking up the
 * titles in the language table at each call.
 */
import { IconAppWindow, IconArticle, IconPhoto } from '@tabler/icons-vue'
import { WechatApplet_MultiLang } from '@/www/i18n/main/channels/wechatapplet'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = WechatApplet_MultiLang

/**
 * Every `href` below starts with this path, so the picture page becomes
 * `views/main/channels/wechatApplet/manager/material/pic`; moving the screens means changing it
 * too.
 */
const folder = 'views/main/channels/wechatApplet/manager/material'

/** Every page of a mini program; it is the file `<page>.screen.vue` in that folder. */
export const miniProgramMenus = (): SectionGroup[] => [
  {
    icon: 'material',
    title: getLngStr('wechatapplet_38'),
    hide: false,
    child: [
      { title: getLngStr('wechatapplet_39'), symbol: IconPhoto, hide: false, href: `${folder}/pic` },
      { title: getLngStr('wechatapplet_40'), symbol: IconArticle, hide: false, href: `${folder}/imageText` },
      {
        title: getLngStr('wechatapplet_41'),
        symbol: IconAppWindow,
        hide: false,
        href: `${folder}/appletCard`,
      },
    ],
  },
]
