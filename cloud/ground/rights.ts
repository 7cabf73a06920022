import type { Right } from '@/contract/operation'
import { opening } from '@/contract/permissions'
import type { Desk } from '../office'

/** Whether an agent has a right, or one of several, and may open the screen that it belongs to. */
export const holds = ({ agent }: Pick<Desk, 'agent'>, right: Right): boolean =>
  [right].flat().some((code) => agent.may(code) && agent.may(opening.get(code) ?? code))
