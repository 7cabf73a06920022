import type { NodeSettings } from '@/contract/flows/document'
import { findById } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'

/** Ids of the agents to whom a node gives conversations, in their order. */
export const agentsIn = ({ operators }: NodeSettings): string[] =>
  String(operators ?? '')
    .split(',')
    .filter(Boolean)

/** Without those who have left the company. */
export const stillThere = (ids: readonly string[]): string[] =>
  ids.filter((id) => findById(JSConfig.OperatorList, id))
