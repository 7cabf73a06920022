import { nodesIn, type AutomationNode } from '@/contract/flows/automations'
import { taggedBy, type NodeTag } from '@/contract/flows/tags'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { api } from '@/www/common/requests/api'
import { htmlEncode } from '@/www/common/util/markup'
import { showConfirm } from '@/www/shared/prompts'

type Kind = (typeof taggedBy)[string]

/** The automations that are switched on and set one of the tags; none for whoever may not see them. */
async function automationsWith(kind: Kind, ids: readonly number[]): Promise<string[]> {
  const wanted = { state: '0', name: '' } as const
  const answer = await api.invoke('hostAutomation', 'post getlist', wanted).catch(() => undefined)
  const isSetting = ({ type, data }: AutomationNode) =>
    taggedBy[type] === kind && (data as { tags?: NodeTag[] }).tags?.some(({ id }) => ids.includes(id))
  const found = answer?.data?.list ?? []
  return found.filter(({ flow_data }) => nodesIn(flow_data).some(isSetting)).map(({ name }) => name)
}

/** Asks before tags are deleted, and names the automations that will go on without setting them. */
export async function askToDeleteTags(
  kind: Kind,
  ids: readonly number[],
  question: string,
  act: () => void,
): Promise<void> {
  const names = await automationsWith(kind, ids)
  const named = htmlEncode(names.join(Main_MultiLang.getLngStr('brace')))
  const used = names.length ? `${Settings_MultiLang.getLngStr('tags_used', named)} ` : ''
  showConfirm('', used + question, act)
}
