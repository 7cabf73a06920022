/*
 * Turns the choice in the chips into a query, for the paged login log as well as for its export
 * into a workbook. Requests go out through `api.send` with the name of a callback, and the host
 * answers by calling that name on the published `JSLoginLog`. The two names therefore have to
 * match the keys of that object.
 */
import type { z } from 'zod'
import type { LoginLogEntry, loginLogFilter } from '@/contract/logs'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_logs_MultiLang } from '@/www/i18n/main/settings/logs/logs'
import { api, publish } from '@/www/common/requests/api'
import { showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { agentIds, type Target } from '@/www/shared/choosing/targets'
import { namedTimesOf } from '@/www/shared/lists/dayRange'
import { logList } from './logList'

type Query = z.input<typeof loginLogFilter>

/** What stands in the chips. */
export interface LoginLogChoice {
  days: string
  agents: Target[]
  /** "-1" before the first choice; empty once it was taken back. */
  status: string
}

const { list, arrive } = logList<Query, LoginLogEntry>((query) =>
  api.send('hostSettings', 'logGetLoginLogData', query, 'JSLoginLog.getSourceDataCallback'),
)

/** The login log, as the host calls it by name. */
export const JSLoginLog = publish('JSLoginLog', {
  getSourceDataCallback: arrive,

  // The outcome may come as a number or as text, so "1" counts as success too; 2 means there was
  // nothing to export, and whatever else is a failure.
  endExport(outcome: number | string): void {
    const { getLngStr } = Main_MultiLang
    if (Number(outcome) === 1) showSuccessTip(getLngStr('expotort_success'))
    else showErrorTip(getLngStr(Number(outcome) === 2 ? 'export_nodatatip' : 'export_failed'))
  },
})

export const loginLog = list

/** The words for what entries hold as codes. */
export function loginLogWords() {
  // The place of a word is the code it stands for, so the order matters: device types 1 and 2 both
  // read as mobile.
  const { getLngStr } = Settings_logs_MultiLang
  const mobile = getLngStr('logs_6')
  return {
    status: (['string23', 'string24', 'string25', 'string26', 'string27'] as const).map((key) =>
      Main_MultiLang.getLngStr(key),
    ),
    devicetype: [getLngStr('logs_5'), mobile, mobile, Main_MultiLang.getLngStr('wework'), getLngStr('web')],
  }
}

/**
 * No agents and an empty status leave their keys out, so `search` can be `{}`; "-1" isn't empty
 * and is sent as it is.
 */
export function loginLogQuery({ days, agents, status }: LoginLogChoice): Query {
  const operatorids = agentIds(agents)
  return {
    ...namedTimesOf(days),
    search: { ...(operatorids.length && { operatorids }), ...(status && { status }) },
  }
}

/** Writes all that the chips find into a workbook. */
export function exportLoginLog(choice: LoginLogChoice): void {
  const { getLngStr } = Settings_logs_MultiLang
  const { status, devicetype } = loginLogWords()
  const title = {
    operatorname: getLngStr('logs_1'),
    createtime: getLngStr('logs_2'),
    status: Main_MultiLang.getLngStr('state'),
    iplocation: getLngStr('logs_3'),
    devicetype: getLngStr('logs_4'),
  }
  // All but the name travels as JSON text. The query has no page or size, unlike that of the list.
  const sheet = {
    name: Settings_MultiLang.getLngStr('menu_loginlog'),
    status: JSON.stringify(status),
    data: JSON.stringify(loginLogQuery(choice)),
    devicetype: JSON.stringify(devicetype),
    title: JSON.stringify(title),
  }
  api.send('hostSettings', 'logLoginLogExport', sheet, 'JSLoginLog.endExport')
}
