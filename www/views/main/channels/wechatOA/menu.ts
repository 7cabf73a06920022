/*
 * Builds the navigation of an official account as groups of pages. Titles are looked up when
 * accountMenus is called, not on import, so the texts have to be loaded by then.
 */
import {
  IconAppWindow,
  IconArticle,
  IconFilePencil,
  IconHeadset,
  IconLayoutList,
  IconMessageReply,
  IconMusic,
  IconPhoto,
  IconVideo,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import type { SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = WechatOA_MultiLang
type Text = Parameters<typeof getLngStr>[0]

/**
 * The folder serves as icon name and as part of each address: page autoReply in interact gives
 * views/main/channels/wechatOA/manager/interact/autoReply. Renaming a key or a folder therefore
 * moves the link, and the order of the keys is the order of the pages.
 */
const group = (title: Text, folder: string, pages: Record<string, [Text, Component]>): SectionGroup => ({
  icon: folder,
  title: getLngStr(title),
  hide: false,
  child: Object.entries(pages).map(([page, [text, symbol]]) => ({
    title: getLngStr(text),
    symbol,
    hide: false,
    href: `views/main/channels/wechatOA/manager/${folder}/${page}`,
  })),
})

/** Every page of an official account; it is the file `<page>.screen.vue` in its folder under wechatOA/manager. */
export const accountMenus = (): SectionGroup[] => [
  group('wechatoa_26', 'interact', {
    autoReply: ['wechatoa_27', IconMessageReply],
    customMenu: ['wechatoa_28', IconLayoutList],
    cusSerManage: ['wechatoa_29', IconHeadset],
  }),
  group('wechatoa_30', 'material', {
    pic: ['wechatoa_31', IconPhoto],
    audio: ['wechatoa_32', IconMusic],
    video: ['wechatoa_33', IconVideo],
    appletCard: ['wechatoa_34', IconAppWindow],
  }),
  group('wechatoa_35', 'imageText', {
    drafts: ['wechatoa_36', IconFilePencil],
    published: ['wechatoa_37', IconArticle],
  }),
]
