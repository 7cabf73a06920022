/*
 * Builds the menu of the reports and publishes its navigator under the name 'analysisinit'.
 * Related reports stand as children below a group with an icon and a permission key, while left
 * messages and clues are entries of their own with a direct link. The navigator is given the
 * function that builds the menu, not a finished list, so the titles aren't looked up while this
 * module loads.
 */
import {
  IconAddressBook,
  IconHeadset,
  IconMessage2Question,
  IconMessages,
  IconTicket,
  IconUserCheck,
} from '@tabler/icons-vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { publish } from '@/www/common/requests/api'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = Analysis_MultiLang

/**
 * The page is the path below the folder of the reports: 'dialogue/web' gives
 * 'views/main/analysis/dialogue/web'. The result serves as a child as it is, or is spread into a
 * top entry that adds its icon and symbol.
 */
const entry = (page: string, title: string) => ({ title, hide: false, href: `views/main/analysis/${page}` })

/** Every report. A new one is the file `<page>.screen.vue` under www/views/main/analysis. */
const getMenus = (): SectionGroup[] => [
  {
    icon: 'dialogueIcon',
    title: Main_MultiLang.getLngStr('menu_chat'),
    hide: false,
    symbol: IconMessages,
    permission: 'k27',
    child: [
      entry('dialogue/accessway', getLngStr('accessway')),
      entry('dialogue/web', getLngStr('web')),
      entry('dialogue/dialogueLabel', Main_MultiLang.getLngStr('string86')),
    ],
  },
  {
    icon: 'serviceIcon',
    title: getLngStr('service'),
    hide: false,
    symbol: IconHeadset,
    permission: 'k28',
    child: [
      entry('service/workloadlist', getLngStr('workload')),
      entry('service/onlinetime', getLngStr('onlinetime')),
      entry('service/evaluation', getLngStr('evaluation')),
    ],
  },
  {
    icon: 'customerIcon',
    title: Main_MultiLang.getLngStr('menu_crm'),
    hide: false,
    symbol: IconAddressBook,
    permission: 'k29',
    child: [
      entry('customer/analyze', getLngStr('analyze')),
      entry('customer/label', Main_MultiLang.getLngStr('customertag')),
    ],
  },
  {
    icon: 'workOrderIcon',
    title: Main_MultiLang.getLngStr('menu_workorder'),
    hide: false,
    symbol: IconTicket,
    permission: 'k30',
    child: [
      entry('workorder/wkOverview', getLngStr('string1')),
      entry('workorder/csReport', getLngStr('string2')),
    ],
  },
  {
    ...entry('leavemessage', getLngStr('string3')),
    icon: 'messageIcon',
    symbol: IconMessage2Question,
    permission: 'k31',
  },
  { ...entry('clue/clue', getLngStr('string4')), icon: 'clueIcon', symbol: IconUserCheck },
]

/** The menu of the reports. */
export const analysisinit = publish('analysisinit', sectionNavigator(getMenus))
