import {
  IconActivityHeartbeat,
  IconAddressBook,
  IconChartBar,
  IconClipboardList,
  IconHistory,
  IconMail,
  IconMessageCircle,
  IconPlugConnected,
  IconRobot,
  IconSettings,
  IconSitemap,
  IconSpeakerphone,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import type { Main_MultiLang } from '@/www/i18n/main'

export interface Menu {
  name: string
  title: Parameters<typeof Main_MultiLang.getLngStr>[0]
  icon: Component
  /** Address of the screen. */
  screen: string
  /** 0 holds the conversation workbench alone, 1 every other screen. */
  container: 0 | 1
  permission?: string
  /** Who lacks this right may open the screen, which then says so below its own heading. */
  refusesWithout?: string
}

const menu = (name: string, icon: Component, screen: string, permission?: string): Menu => ({
  name,
  title: `menu_${name}` as Menu['title'],
  icon,
  screen: `views/main/${screen}`,
  container: name === 'chat' ? 0 : 1,
  permission,
})

/** The main menu in its own order; agents arrange and hide its entries for themselves. */
export const menus: readonly Menu[] = [
  menu('chat', IconMessageCircle, 'chat/chat'),
  menu('history', IconHistory, 'history/index', 'k23'),
  menu('crm', IconAddressBook, 'customer/index', 'k13'),
  menu('workorder', IconClipboardList, 'workorder/workorder', 'k18'),
  menu('leavemsg', IconMail, 'leavemessage/index', 'k21'),
  menu('report', IconChartBar, 'analysis/index', 'k26'),
  menu('interaction', IconSpeakerphone, 'interaction/index', 'k40'),
  { ...menu('auto', IconSitemap, 'automation/index'), refusesWithout: 'k44' },
  menu('airobot', IconRobot, 'AIRobot/index', 'k33'),
  menu('datamonitoring', IconActivityHeartbeat, 'dataMonitoring/index', 'k7'),
]

/** The entries below the main menu, the same for every agent. */
export const fixedMenus: readonly Menu[] = [
  { ...menu('channels', IconPlugConnected, 'channels/index', 'k45'), title: 'index_34' },
  { ...menu('settings', IconSettings, 'settings/index', 'k49'), title: 'index_35' },
]
