import { IconMessageReply } from '@tabler/icons-vue'
import type { Component } from 'vue'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

interface MenuOfAccount {
  /** Where the channel's screens stand, under `views/main/channels`. */
  folder: string
  /** The titles of the groups and of the page with automatic replies. */
  interact: string
  autoReply: string
  marketing: string
  /** The pages with marketing cards; each is the file `<page>.screen.vue` in `<folder>/manager/marketing`. */
  cards: { page: string; title: string; symbol: Component }[]
}

/** The pages of an account of Douyin, Kuaishou or Xiaohongshu. */
export function shortVideoMenu({
  folder,
  interact,
  autoReply,
  marketing,
  cards,
}: MenuOfAccount): SectionGroup[] {
  const at = (page: string) => ({ hide: false, href: `views/main/channels/${folder}/manager/${page}` })
  return [
    {
      icon: 'interact',
      title: interact,
      // Not offered yet: the page opens by its address alone.
      hide: true,
      child: [{ ...at('interact/autoReply'), title: autoReply, symbol: IconMessageReply }],
    },
    {
      icon: 'marketing',
      title: marketing,
      hide: false,
      child: cards.map(({ page, title, symbol }) => ({ ...at(`marketing/${page}`), title, symbol })),
    },
  ]
}
