import { IconDoorEnter, IconLayoutList, IconPalette, IconSpeakerphone, IconWindow } from '@tabler/icons-vue'
import type { Component } from 'vue'
import { widgetType, type WidgetType } from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { publish } from '@/www/common/requests/api'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'
import { widgets } from './widgets'

const { getLngStr } = Settings_Web_MultiLang

/** `component` is the only type of widget that has the page. */
const entry = (
  page: string,
  title: Parameters<typeof getLngStr>[0],
  symbol: Component,
  component?: WidgetType,
): SectionGroup => ({
  icon: page,
  symbol,
  title: getLngStr(title),
  hide: component !== undefined && component !== widgets.current?.apptype,
  href: `views/main/channels/web/model/${page}`,
})

/** Every page that configures a widget; it is the file `<page>.screen.vue` under www/views/main/channels/web/model. */
const getMenus = (): SectionGroup[] => [
  entry('customized', 'web_38', IconPalette),
  entry('welcome', 'web_40', IconDoorEnter, widgetType.plugin),
  entry('bulletin', 'web_41', IconSpeakerphone),
  entry('self-menu', 'selfmenu_1', IconLayoutList),
  entry('entrance', 'web_42', IconWindow),
]

/** The menu of a widget while it is configured. */
export const webinit = publish('webinit', sectionNavigator(getMenus))
