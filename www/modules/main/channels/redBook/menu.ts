/*
 * Lists the sections of a Xiaohongshu account's pages. Titles are looked up anew on each call of
 * xiaohongshuMenus(), so a menu built earlier keeps the texts it was built with.
 */
import {
  IconAddressBook,
  IconAppWindow,
  IconForms,
  IconMessageReply,
  IconNotebook,
  IconShoppingBag,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

/**
 * Taken off its object, so getLngStr is called here without a `this`.
 */
const { getLngStr } = XiaoHongShu_MultiLang

/**
 * The folder is called redBook while the menu speaks of Xiaohongshu; the paths have to follow the
 * folder.
 */
const folder = 'views/main/channels/redBook/manager'

/**
 * Entries differ only in page, title and icon. The page ends the path: 'notes' leads to
 * views/main/channels/redBook/manager/marketing/notes.
 */
const cards = (page: string, title: string, symbol: Component) => ({
  title,
  symbol,
  hide: false,
  href: `${folder}/marketing/${page}`,
})

/** Every page of a Xiaohongshu account; it is the file `<page>.screen.vue` in that folder. */
export const xiaohongshuMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: getLngStr('string9'),
    // Not offered yet: the page opens by its address alone.
    hide: true,
    child: [
      {
        title: getLngStr('string10'),
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/interact/autoReply`,
      },
    ],
  },
  {
    icon: 'marketing',
    title: getLngStr('string11'),
    hide: false,
    child: [
      cards('notes', getLngStr('string12'), IconNotebook),
      cards('landingPages', getLngStr('string13'), IconAppWindow),
      cards('leadCards', getLngStr('string14'), IconForms),
      cards('nameCards', getLngStr('string15'), IconAddressBook),
      cards('tradeCards', getLngStr('string44'), IconShoppingBag),
    ],
  },
]
