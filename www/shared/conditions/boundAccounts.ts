import { shallowReactive, shallowRef } from 'vue'
import type { ChannelAccount } from '@/contract/channelAccounts'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { getAccesswayList } from '@/www/shared/presentation'

/** The accounts that rules can name, as far as they were asked for. */
export const boundAccounts = shallowRef<readonly ChannelAccount[]>([])

/** Channels that were asked for theirs, and those that have answered. */
const asked = new Set<number>()
const answered = shallowReactive(new Set<number>())

/** The accounts of a channel; without an answer it offers those of before, and says so. */
export async function loadAccounts(kind: number): Promise<boolean> {
  asked.add(kind)
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get automation:third/list', { kind })
  if (error_code !== 0) return false
  boundAccounts.value = [...boundAccounts.value.filter((one) => Number(one.kind) !== kind), ...data.list]
  answered.add(kind)
  return true
}

/** How the account of a rule, which keeps the name it had then, is called now. One that was unbound says so. */
export function accountName(
  kind: number,
  { appid, appname }: Pick<ChannelAccount, 'appid' | 'appname'>,
): string {
  if (!asked.has(kind)) void loadAccounts(kind)
  if (!answered.has(kind)) return appname
  const bound = boundAccounts.value.find((one) => Number(one.kind) === kind && one.appid === appid)
  return bound?.appname ?? Main_MultiLang.getLngStr('deleted_account', appname)
}

/** For pages that tell rules in words, when they open: the next name asks anew. */
export const renewAccountNames = (): void => asked.clear()

/** Those of all channels; says whether all could be had. */
export async function loadEveryAccount(): Promise<boolean> {
  const loaded = await Promise.all(getAccesswayList().map(({ accessway }) => loadAccounts(accessway)))
  return loaded.every(Boolean)
}
