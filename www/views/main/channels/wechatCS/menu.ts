/*
 * Describes the manager's navigation as data: one group whose pages point to their screens by a
 * path without an ending. It is built at each call, so the titles are looked up then. A further
 * page needs an entry here and a screen file at the path of its `href`.
 */
import { IconId, IconLink, IconMessageReply } from '@tabler/icons-vue'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = WechatCS_MultiLang

const folder = 'views/main/channels/wechatCS/manager/interact'

/** Every page of an enterprise's customer service; it is the file `<page>.screen.vue` in that folder. */
export const serviceMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('wechatcs_26'),
    hide: false,
    child: [
      {
        title: getLngStr('wechatcs_27'),
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/autoReply`,
      },
      { title: getLngStr('wechatcs_28'), symbol: IconLink, hide: false, href: `${folder}/customLink` },
      { title: getLngStr('wechatcs_29'), symbol: IconId, hide: false, href: `${folder}/cusSerCard` },
    ],
  },
]
