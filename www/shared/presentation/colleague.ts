import type { Id } from '@/contract/sharedConfig'
import { sameId } from '@/www/common/ids'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import type { VisitorRecord } from './visitorRecord'

/** The agent at the other end of a colleague conversation. */
export function otherOperator({ initiator, receiver }: VisitorRecord): Id | undefined {
  return sameId(initiator, getCurrentOperatorId()) ? receiver : initiator
}
