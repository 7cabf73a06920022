import type { Right } from '@/contract/operation'
import type { Desk } from './office'

/** Whether an agent has a right, or one of several. */
export const holds = ({ agent }: Desk, right: Right): boolean =>
  [right].flat().some((code) => agent.may(code))
