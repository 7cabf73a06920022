import { agentTree } from '@/www/shared/cascader/agentTree'
import type { SourceItem } from '@/www/shared/cascader/choice'

/** Those who may open work orders, in their groups: whoever else got one would never see it. */
export const takerTree = (): SourceItem[] =>
  agentTree(({ takesorders }) => takesorders !== 0).filter(({ children }) => children?.length)
