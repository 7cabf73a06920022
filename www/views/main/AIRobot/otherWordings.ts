import { NO_MODEL } from '@/contract/knowledge'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { api } from '@/www/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'

/** The button tells meanwhile what is going on. */
const PAUSE = 2_000

/** Other ways to say something; nothing when there are none, or when `isWanted` no longer says so. */
export async function otherWordings(
  content: string,
  num: number,
  isWanted: () => boolean,
): Promise<string[]> {
  await new Promise((resolve) => setTimeout(resolve, PAUSE))
  if (!isWanted()) return []
  const { code, data } = await api.invoke('hostRobot', 'largeModelGeneration', { content, num })
  if (!isWanted()) return []
  if (code === NO_MODEL) showErrorTip(AIRobot_MultiLang.getLngStr('wordings_none'))
  return code === 1 ? (JSON.parse(data) as string[]) : []
}
