import { shallowRef } from 'vue'
import type { ChannelAccount } from '@/contract/channelAccounts'
import { api } from '@/www/modules/common/requests/api'

/** The accounts that rules can name, as far as they were asked for. */
export const boundAccounts = shallowRef<readonly ChannelAccount[]>([])

/** The accounts of a channel; without an answer it offers those of before. */
export async function loadAccounts(kind: number): Promise<void> {
  const { error_code, data } = await api.invoke('hostRobotFlow', 'get automation:third/list', { kind })
  if (error_code === 0)
    boundAccounts.value = [...boundAccounts.value.filter((one) => Number(one.kind) !== kind), ...data.list]
}
