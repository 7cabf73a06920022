/*
 * Asks for the operation records page by page and puts each record into words. The host answers
 * through the published `JSRecords`, whose key has to match the callback named in the request. One
 * table, `kinds`, serves both the choice of kinds and the text of a record, so a kind missing
 * there can't be chosen and reads as empty.
 */
import type { OperationRecord } from '@/contract/logs'
import { operationKind } from '@/contract/logs'
import { Settings_records_MultiLang } from '@/www/i18n/main/settings/logs/records'
import { api, publish } from '@/www/common/requests/api'
import { agentIds, type Target } from '@/www/shared/choosing/targets'
import { captioned } from '@/www/shared/lists/captioned'
import { timesOf } from '@/www/shared/lists/dayRange'
import { getAccesswayName } from '@/www/shared/presentation'
import { logList } from './logList'

interface Query {
  timebegin: number
  timeend: number
  oid?: string
  actiontype?: string
}

/** What stands in the chips. */
export interface RecordsChoice {
  days: string
  actiontype: string
  agents: Target[]
}

const { list, arrive } = logList<Query, OperationRecord>((query) =>
  api.send('hostSettings', 'logGetOperateRecordsData', query, 'JSRecords.getRecordDataCallBack'),
)

/** The operation records, as the host calls them by name. */
export const JSRecords = publish('JSRecords', { getRecordDataCallBack: arrive })

export const operationRecords = list

/**
 * `days` has to hold a range, since `timesOf` can give nothing and the query would then lack its
 * times. Of the chosen agents only the first is asked for.
 */
export const recordsQuery = ({ days, actiontype, agents }: RecordsChoice): Query => ({
  ...timesOf(days)!,
  ...(agents.length && { oid: agentIds(agents)[0] }),
  ...(actiontype && { actiontype }),
})

/** In the order in which they are offered. */
const kinds = [
  [operationKind.addAgent, 'records_5'],
  [operationKind.deleteAgent, 'records_10'],
  [operationKind.editAgent, 'records_11'],
  [operationKind.forceOutAgent, 'records_12'],
  [operationKind.exportHistory, 'records_13'],
  [operationKind.exportReport, 'records_14'],
  [operationKind.exportCustomers, 'records_15'],
  [operationKind.exportWorkOrders, 'records_16'],
  [operationKind.readHiddenData, 'records_17'],
  [operationKind.resetPassword, 'records_18'],
  [operationKind.addGroup, 'records_19'],
  [operationKind.editGroup, 'records_20'],
  [operationKind.deleteGroup, 'records_21'],
  [operationKind.addRole, 'records_22'],
  [operationKind.editRole, 'records_23'],
  [operationKind.deleteRole, 'records_24'],
  [operationKind.addAccount, 'account_added'],
  [operationKind.removeAccount, 'account_removed'],
] as const

/**
 * The ids become text because `actiontype` is text in the choice and in the query; `kindText`
 * compares the numbers.
 */
export const offeredKinds = () =>
  kinds.map(([id, key]) => ({ id: String(id), name: Settings_records_MultiLang.getLngStr(key) }))

/** Empty for a kind that isn't known. */
export function kindText(actiontype: number): string {
  const key = kinds.find(([id]) => id === actiontype)?.[1]
  return key ? Settings_records_MultiLang.getLngStr(key) : ''
}

/**
 * Kinds that are told without a name even if the record holds one: 105 with the name "June" shows
 * just the words for the export.
 */
const bare: readonly number[] = [
  operationKind.exportHistory,
  operationKind.exportReport,
  operationKind.exportCustomers,
  operationKind.exportWorkOrders,
  operationKind.readHiddenData,
  operationKind.resetPassword,
]
const ofAccounts: readonly number[] = [operationKind.addAccount, operationKind.removeAccount]

/** The name under which a channel tells that only its page for granting access was opened. */
const AUTH_PAGE = 'open_auth_url'

function aboutOf(content: string): { name?: string; kind?: number } {
  try {
    // `Object` turns a parsed `null` into an empty object, which the caller can take apart without
    // throwing.
    return Object(JSON.parse(content)) as ReturnType<typeof aboutOf>
  } catch {
    // Content that isn't JSON counts as having no name, so the record still shows its kind.
    return {}
  }
}

/** What was done to whom. */
export function detailText({ actiontype, content }: Pick<OperationRecord, 'actiontype' | 'content'>): string {
  const { name, kind } = aboutOf(content)
  const text = kindText(actiontype)
  // An unknown kind ends here with an empty text, even if it has a name.
  if (!name || !text || bare.includes(actiontype)) return text
  if (!ofAccounts.includes(actiontype)) return captioned(text, name)
  // For accounts the words of the kind aren't shown: 117 with the name "Shop" reads "Shop", and a
  // channel in `kind` is put before the name as its caption.
  const account = name === AUTH_PAGE ? Settings_records_MultiLang.getLngStr('auth_page') : name
  return kind ? captioned(getAccesswayName(kind), account) : account
}
