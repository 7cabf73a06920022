import type { OperatorEntry } from '@/contract/sharedConfig'
import { agentTree } from '@/www/shared/cascader/agentTree'
import type { SourceItem } from '@/www/shared/cascader/choice'

/** Whether somebody may open work orders: whoever else got one would never see it. */
export const takesOrders = ({ takesorders }: Pick<OperatorEntry, 'takesorders'>): boolean => takesorders !== 0

/** Those who do, in their groups. */
export const takerTree = (): SourceItem[] => agentTree(takesOrders).filter(({ children }) => children?.length)
