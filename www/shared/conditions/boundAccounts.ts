import { shallowRef } from 'vue'
import type { ChannelAccount } from '@/contract/channelAccounts'
import { api } from '@/www/modules/common/requests/api'
import { getAccesswayList } from '@/www/shared/presentation'

/** The accounts that rules can name, as far as they were asked for. */
export const boundAccounts = shallowRef<readonly ChannelAccount[]>([])

/** The accounts of a channel; without an answer it offers those of before, and says so. */
export async function loadAccounts(kind: number): Promise<boolean> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get automation:third/list', { kind })
  if (error_code === 0)
    boundAccounts.value = [...boundAccounts.value.filter((one) => Number(one.kind) !== kind), ...data.list]
  return error_code === 0
}

/** Those of all channels; says whether all could be had. */
export async function loadEveryAccount(): Promise<boolean> {
  const loaded = await Promise.all(getAccesswayList().map(({ accessway }) => loadAccounts(accessway)))
  return loaded.every(Boolean)
}
