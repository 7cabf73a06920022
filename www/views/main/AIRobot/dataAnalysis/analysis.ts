import { shallowRef } from 'vue'
import type { ErrorCodeAndData } from '@/contract/answers'
import type { ChannelAccount } from '@/contract/channelAccounts'
import type { AnalysisPage } from '@/contract/robotAnalysis'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/AIRobot/analysis'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { chosenChannels } from '@/www/shared/cascader/channelTree'
import type { ChosenItem } from '@/www/shared/cascader/choice'
import { companyDays, namedTimesOf } from '@/www/shared/lists/dayRange'
import { pagedList } from '@/www/shared/lists/pagedList'
import { getAccesswayList, getAccesswayName } from '@/www/shared/presentation'

export const tellLoadFailed = (): void => showErrorTip(Analysis_MultiLang.getLngStr('load_failed'))

/** What stands in the chips that both lists have. */
export interface AnalysisChoice {
  days: string
  channels: ChosenItem[]
  /** Empty for all AI employees. */
  robot: string
}

export const newChoice = (): AnalysisChoice => ({ days: companyDays(7), channels: [], robot: '' })

/** The names come with the shared configuration, as not everybody here may open the list of AI employees. */
export const robotOptions = () => (JSConfig.RobotList ?? []).map(({ id, name }) => ({ id: String(id), name }))

export const robotName = (id: number): string =>
  robotOptions().find((robot) => robot.id === String(id))?.name ?? '--'

/** A list of an analysis; the company's accounts come with its first page. */
export function analysisList<Search, Row>(
  ask: (
    search: Search & { isinit: 0 | 1; page: number; size: number },
  ) => Promise<ErrorCodeAndData<AnalysisPage<Row>>>,
) {
  const accounts = shallowRef<readonly ChannelAccount[]>()
  const list = pagedList<Search, Row>(async (search, page, size) => {
    const { error_code, data } = await ask({ ...search, isinit: accounts.value ? 0 : 1, page, size })
    if (error_code !== 0) return undefined
    accounts.value ??= data.thirds ?? []
    return { rows: data.list, total: data.count, page, size }
  }, tellLoadFailed)
  return { list, accounts }
}

export function commonSearch(
  { days, channels, robot }: AnalysisChoice,
  accounts: readonly ChannelAccount[] = [],
) {
  const { appid, accessway } = chosenChannels(channels, accounts)
  return {
    ...namedTimesOf(days),
    ...(robot && { robotid: robot }),
    ...(channels.length && { appid: appid.join(), accessway: accessway.join() }),
  }
}

/** A channel with the name of the account by which somebody came. */
export function channelName(
  { accessway, appid }: { accessway: number; appid: string },
  accounts: readonly ChannelAccount[] = [],
): string {
  const account = accounts.find((one) => one.appid === appid)
  return [getAccesswayName(accessway), account?.appname].filter(Boolean).join('-')
}

/** The words of the screen, as exports take them. */
export const exportWords = (accounts: readonly ChannelAccount[] = []) => ({
  ai: JSON.stringify(robotOptions().map(({ id: key, name: value }) => ({ key, value }))),
  accessway: JSON.stringify(getAccesswayList().map(({ accessway, name }) => ({ accessway, name }))),
  third: JSON.stringify(accounts.map(({ appid: key, appname: value }) => ({ key, value }))),
})

/** No conversation or message matches. */
const NOTHING = 1017

export function endExport(code: number): void {
  const { getLngStr } = Main_MultiLang
  if (code === 0) showSuccessTip(getLngStr('expotort_success'))
  else showErrorTip(getLngStr(code === NOTHING ? 'export_nodatatip' : 'export_failed'))
}
