import type { OperatorEntry } from '@/contract/sharedConfig'
import { sameId } from '@/www/modules/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import type { SourceItem } from './choice'

/** The agent groups, each with its agents: what agent pickers offer. */
export function agentTree(isOffered = (_agent: OperatorEntry): boolean => true): SourceItem[] {
  const { GroupList = [], OperatorList = [] } = JSConfig
  return GroupList.map(({ id, name }) => ({
    id,
    name,
    children: OperatorList.filter((agent) => sameId(agent.groupid, id) && isOffered(agent)),
  }))
}
