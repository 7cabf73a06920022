/*
 * Lists the sections of a Kuaishou account's pages. The array is built when kuaishouMenus() is
 * called, and the titles are looked up at that moment, so the texts have to be loaded by then.
 */
import { IconBrandWechat, IconBuildingStore, IconForms, IconLink, IconMessageReply } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { KuaiShou_MultiLang } from '@/www/i18n/main/channels/kuaishouEA'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = KuaiShou_MultiLang

/**
 * Both the plain entry and the ones from cards() build their href on it.
 */
const folder = 'views/main/channels/kuaishouEA/manager'

/**
 * Makes an entry of the marketing section. The page is the last part of the path, so 'leadCards'
 * gives views/main/channels/kuaishouEA/manager/marketing/leadCards and has to match the file's
 * name exactly.
 */
const cards = (page: string, title: string, symbol: Component) => ({
  title,
  symbol,
  hide: false,
  href: `${folder}/marketing/${page}`,
})

/** Every page of a Kuaishou account; it is the file `<page>.screen.vue` in that folder. */
export const kuaishouMenus = (): SectionGroup[] => [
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
      cards('leadCards', getLngStr('string12'), IconForms),
      cards('linkCards', getLngStr('string13'), IconLink),
      cards('storeCards', getLngStr('string14'), IconBuildingStore),
      cards('wecomCards', getLngStr('string15'), IconBrandWechat),
    ],
  },
]
