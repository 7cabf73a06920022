/*
 * Lists the pages of a LINE account in two groups, one for automatic replies and one for pictures
 * and videos. It is a function, so the titles are looked up whenever the menu is built.
 */
import { IconMessageReply, IconMovie, IconPhoto } from '@tabler/icons-vue'
import { Line_MultiLang } from '@/www/i18n/main/channels/line'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = Line_MultiLang

/**
 * Each `href` adds a path without its ending: `/material/pic` leads to `pic.screen.vue` in the
 * `material` folder. A page that is moved or renamed needs its `href` changed too.
 */
const folder = 'views/main/channels/Line/manager'

/** Every page of a LINE account; it is the file `<page>.screen.vue` in that folder. */
export const lineMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('menu_interact'),
    hide: false,
    child: [
      {
        title: getLngStr('menu_replies'),
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/intelligent/autoReply`,
      },
    ],
  },
  {
    icon: 'material',
    title: getLngStr('menu_materials'),
    hide: false,
    child: [
      { title: getLngStr('menu_pictures'), symbol: IconPhoto, hide: false, href: `${folder}/material/pic` },
      { title: getLngStr('menu_videos'), symbol: IconMovie, hide: false, href: `${folder}/material/video` },
    ],
  },
]
