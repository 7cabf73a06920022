/*
 * Builds the menu of a single Messenger page: one group for notifications, one for pictures,
 * videos and templates. A small helper makes the entries, so that each line of the menu names only
 * its path, text and symbol.
 */
import { IconBellRinging, IconLayoutCards, IconMovie, IconPhoto } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { Messenger_MultiLang } from '@/www/i18n/main/channels/messenger'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = Messenger_MultiLang
/**
 * Limits titles to the keys that getLngStr accepts, so a mistyped one fails when types are
 * checked.
 */
type Text = Parameters<typeof getLngStr>[0]

/**
 * The path begins below messenger/manager: 'material/pic' leads to
 * views/main/channels/messenger/manager/material/pic.
 */
const page = (path: string, title: Text, symbol: Component) => ({
  title: getLngStr(title),
  symbol,
  hide: false,
  href: `views/main/channels/messenger/manager/${path}`,
})

/** Every page of a page on Messenger; it is the file `<page>.screen.vue` in its folder under messenger/manager. */
export const pageMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('menu_interact'),
    hide: false,
    child: [page('intelligent/otnList', 'menu_otn', IconBellRinging)],
  },
  {
    icon: 'material',
    title: getLngStr('menu_material'),
    hide: false,
    child: [
      page('material/pic', 'menu_picture', IconPhoto),
      page('material/video', 'menu_video', IconMovie),
      page('material/template', 'menu_template', IconLayoutCards),
    ],
  },
]
