/*
 * Builds the menu of the AI area as groups of pages and publishes the navigator made from it. A
 * group is either a page itself, with its address from `entry`, or a parent without an address
 * whose `child` list holds the pages. `getMenus` is handed over uncalled, so the titles are looked
 * up when the navigator calls it and not while this module loads.
 */
import { IconBooks, IconChartLine, IconCpu, IconRobot, IconRoute, IconStack2 } from '@tabler/icons-vue'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { publish } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'

const { getLngStr } = AIRobot_MultiLang

/**
 * The page name becomes the end of the address: 'resMgmt/intent' gives
 * views/main/AIRobot/resMgmt/intent. It has to match the path of the screen file below this
 * folder.
 */
const entry = (page: string, title: string) => ({ title, hide: false, href: `views/main/AIRobot/${page}` })

/** Every page of the AI area. A new one is the file `<page>.screen.vue` under www/views/main/AIRobot. */
const getMenus = (): SectionGroup[] => [
  {
    ...entry('robot', getLngStr('menu_robot')),
    icon: 'robotIcon',
    symbol: IconRobot,
    permission: 'k34',
    // A function, so the length is read at each call; it gives undefined while there is no
    // RobotList.
    count: () => JSConfig.RobotList?.length,
  },
  {
    ...entry('knowledgeBase', getLngStr('menu_knowledge')),
    icon: 'knowledgeBaseIcon',
    symbol: IconBooks,
    permission: 'k35',
  },
  {
    ...entry('dialogueFlow/dialogueFlow', getLngStr('menu_flow')),
    icon: 'dialogueFlowIcon',
    symbol: IconRoute,
    permission: 'k36',
  },
  {
    icon: 'resMgmtIcon',
    title: getLngStr('menu_resources'),
    hide: false,
    symbol: IconStack2,
    permission: 'k37',
    child: [
      entry('resMgmt/intent', getLngStr('menu_intent')),
      entry('resMgmt/entity', getLngStr('menu_entity')),
      entry('resMgmt/variable', getLngStr('menu_variable')),
      entry('resMgmt/sensitiveWord', getLngStr('menu_words')),
    ],
  },
  {
    ...entry('modelService', getLngStr('menu_model')),
    icon: 'modelServiceIcon',
    symbol: IconCpu,
    permission: 'k38',
  },
  {
    icon: 'dataAnalysisIcon',
    title: getLngStr('menu_analysis'),
    hide: false,
    symbol: IconChartLine,
    permission: 'k39',
    child: [
      entry('dataAnalysis/overview', getLngStr('menu_overview')),
      entry('dataAnalysis/dialogue', getLngStr('menu_dialogue')),
      entry('dataAnalysis/message', getLngStr('menu_message')),
    ],
  },
]

/** The menu of the AI area. */
export const AIRobotinit = publish('AIRobotinit', sectionNavigator(getMenus))
