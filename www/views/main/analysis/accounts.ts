import { shallowRef } from 'vue'
import type { ChannelAccount } from '@/contract/channelAccounts'
import type { CodeAndFields } from '@/contract/answers'

/** The company's accounts, as the newest report told them: the next page offers them before its own answer is in. */
export const channelAccounts = shallowRef<readonly ChannelAccount[]>([])

/** Takes them from an answer on its way to the page. */
export function keepAccounts<Report extends { thirds?: ChannelAccount[] }>(
  answer: CodeAndFields<Report>,
): CodeAndFields<Report> {
  if (answer.thirds) channelAccounts.value = answer.thirds
  return answer
}
