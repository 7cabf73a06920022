/*
 * Lists the sections of a LINE account's pages, with their titles and icons, as a new array on
 * each call.
 */
import { IconMessageReply, IconMovie, IconPhoto } from '@tabler/icons-vue'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

/**
 * Every href starts with it: material/pic becomes views/main/channels/Line/manager/material/pic.
 * If the pages move, this has to move too.
 */
const folder = 'views/main/channels/Line/manager'

/** Every page of a LINE account; it is the file `<page>.screen.vue` in that folder. */
export const lineMenus = (): SectionGroup[] => [
  {
    icon: 'interact',
    title: '智能互动',
    hide: false,
    child: [
      {
        title: '自动回复',
        symbol: IconMessageReply,
        hide: false,
        href: `${folder}/intelligent/autoReply`,
      },
    ],
  },
  {
    icon: 'material',
    title: '素材管理',
    hide: false,
    child: [
      { title: '图片', symbol: IconPhoto, hide: false, href: `${folder}/material/pic` },
      { title: '视频', symbol: IconMovie, hide: false, href: `${folder}/material/video` },
    ],
  },
]
