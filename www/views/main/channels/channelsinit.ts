/*
 * Builds the menu of the channel hub in three groups: channels with accounts, an advertising
 * platform and the app center. Each entry carries a page address and a symbol; those of channels
 * also carry a function that reads their number from the shared counts. The navigator gets the
 * function that makes the groups rather than a finished list, and what it returns is published by
 * name.
 */
import { IconApps, IconBrandBaidu, IconShoppingBag } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { accessway } from '@/contract/enums'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { channelSymbol } from '@/www/shared/display/channelSymbols'
import { getAccesswayName } from '@/www/shared/presentation'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'
import { accountCount, accountTotal, appTotal } from './counts'

const { getLngStr } = Channels_MultiLang
const { web, mp, wxopen, wxkefu, douyin, wxshop, xiaohongshu, kuaishou } = accessway
const { messenger, whatsapp, telegram, line } = accessway

/** The companies that are offered Messenger, by their account numbers. */
const messengerAccounts = [100001]

/**
 * The page is a path below the channels folder, without an extension: 'Baidu/index' becomes
 * views/main/channels/Baidu/index.
 */
const entry = (page: string, title: string, symbol: Component) => ({
  title,
  hide: false,
  href: `views/main/channels/${page}`,
  symbol,
})

/**
 * Adds to an entry what depends on the kind: its symbol, its number and, unless a title is given,
 * its name.
 */
const account = (page: string, kind: number, title = getAccesswayName(kind)) => ({
  ...entry(page, title, channelSymbol(kind)),
  // Stays a function because the counts arrive and change after the menu is built; a number read
  // here would keep its first value. It gives undefined for a kind that the shown list lacks.
  count: () => accountCount(kind),
})

/** Every page of the hub. A new one is the file `<page>.screen.vue` under www/views/main/channels. */
const getMenus = (): SectionGroup[] => [
  {
    icon: 'channelIcon',
    permission: 'k46',
    title: getLngStr('channel_2'),
    hide: false,
    count: accountTotal,
    child: [
      account('web/web', web),
      account('wechatOA/index', mp),
      account('wechatApplet/wechatApplet', wxopen),
      account('wechatCS/wechatCS', wxkefu),
      account('douyinEA/douyinEA', douyin, getLngStr('channel_8')),
      account('wechatShop/wxshop', wxshop),
      account('redBook/redBook', xiaohongshu),
      account('kuaishouEA/kuaishouEA', kuaishou),
      {
        ...account('messenger/messenger', messenger),
        hide: !messengerAccounts.includes(Number(JSConfig.AccountID)),
      },
      account('whatsApp/whatsApp', whatsapp),
      account('telegramBot/telegramBot', telegram, 'Telegram Bot'),
      account('Line/Line', line),
    ],
  },
  {
    icon: 'adPlatformIcon',
    permission: 'k47',
    title: getLngStr('channel_3'),
    hide: false,
    child: [entry('Baidu/index', getLngStr('channel_4'), IconBrandBaidu)],
  },
  {
    icon: 'appCenterIcon',
    permission: 'k48',
    title: getLngStr('channel_5'),
    hide: false,
    count: appTotal,
    child: [
      entry('appCenter/myApp', getLngStr('channel_6'), IconApps),
      entry('appCenter/appStore', getLngStr('channel_7'), IconShoppingBag),
    ],
  },
]

/** The menu of the channel hub. */
export const channelsinit = publish('channelsinit', sectionNavigator(getMenus))
