import {
  IconAdjustments,
  IconId,
  IconMessages,
  IconPlugConnected,
  IconSparkles,
  IconUserCheck,
} from '@tabler/icons-vue'
import { computed, shallowRef, type Component } from 'vue'
import type { Robot } from '@/contract/robots'
import { Main_MultiLang } from '@/www/i18n/main'
import { Robot_MultiLang } from '@/www/i18n/main/AIRobot/robot'
import { api } from '@/www/common/requests/api'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'
import { provideWords } from '@/www/shared/settings/words'
import { loadRobots, robotList } from '../robots'

const { getLngStr } = Robot_MultiLang

const page = (name: string, title: string, symbol: Component): SectionGroup => ({
  icon: name,
  title,
  hide: false,
  symbol,
  href: `views/main/AIRobot/robotConfig/${name}`,
})

const getMenus = (): SectionGroup[] => [
  page('baseInfo', getLngStr('base_info'), IconId),
  page('recepConfig', getLngStr('tab_reception'), IconUserCheck),
  page('chatConfig', getLngStr('tab_chat'), IconMessages),
  page('skillConfig', getLngStr('tab_skills'), IconSparkles),
  page('advSettings', getLngStr('tab_advanced'), IconPlugConnected),
  page('msgFreqControl', getLngStr('tab_frequency'), IconAdjustments),
]

/** The pages of one AI employee. */
export const robotNavigator = sectionNavigator(getMenus)

const opened = shallowRef<Robot>()
const stored = () => robotList.robots.find(({ id }) => id === opened.value?.id)

/** The AI employee whose pages are open, as it is stored now, or was when a colleague deleted it. */
export const openRobot = computed(() => stored() ?? opened.value)

export function configureRobot(robot: Robot): void {
  opened.value = robot
  robotNavigator.render()
}

export const closeRobot = (): void => void (opened.value = undefined)

/** Colleagues have changed AI employees; the pages of one that they deleted close, but for what is typed there. */
export async function followRobots(): Promise<void> {
  const isLoaded = await loadRobots()
  if (isLoaded && opened.value && !stored())
    robotNavigator.state.slot.lose({ text: getLngStr('robot_gone'), leave: closeRobot })
}

/** What the settings of AI employees say of themselves; some tell a failure in words of their own. */
export const provideRobotWords = (failed: 'save_failed' | 'string8' = 'save_failed'): void =>
  provideWords({
    off: getLngStr('state_off'),
    saved: Main_MultiLang.getLngStr('save_successful'),
    failed: Main_MultiLang.getLngStr(failed),
  })

/** The settings of the open AI employee, as `useNamedSettings` gives those of the company. */
export function useRobotSettings(failed?: 'string8') {
  provideRobotWords(failed)
  const robotid = opened.value!.id
  return useNamedSettings({
    async read(wanted) {
      const paramnames = wanted.map(({ paramname }) => paramname) as never[]
      const { error_code, data } = await api.invoke('hostRobotFlow', 'post param/get', {
        robotid,
        paramnames,
      })
      return error_code === 0 ? data.list : undefined
    },
    async save({ paramname, paramvalue }) {
      const record = { robotid, paramname: paramname as never, paramvalue }
      return (await api.invoke('hostRobotFlow', 'post param/set', record)).error_code === 0
    },
  })
}
