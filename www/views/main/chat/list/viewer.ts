import type { Actor } from '@/contract/conversationRights'
import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { fitsList, type Viewer } from '@/contract/sessionFilter'
import { sameId } from '@/www/common/ids'
import { getCurrentOperatorInfo } from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import { activeRules, navBar } from '../navigation/navBar'

export function viewer(): Viewer {
  const agent = getCurrentOperatorInfo()
  return { id: agent?.id ?? 0, groupid: agent?.groupid ?? 0, seesAll: checkPermissions('k5') }
}

/** The agent as the rules of who may do what ask for. */
export const actor = (): Actor => ({ id: getCurrentOperatorInfo()?.id ?? 0, may: checkPermissions })

/** Whether the agent serves the conversation now. */
export const isOwn = ({ currentoperatorid }: Pick<Session, 'currentoperatorid'>): boolean =>
  sameId(currentoperatorid, getCurrentOperatorInfo()?.id)

/** Whether its messages count for the agent: the own conversations and those with colleagues. */
export const countsForAgent = (session: Session): boolean =>
  isOwn(session) || session.accessway === accessway.colleague

export function fitsActiveList(session: Session): boolean {
  const rules = activeRules()
  // A group that was deleted meanwhile holds nothing.
  if (navBar.type === 'diy' && !rules) return false
  return fitsList(session, viewer(), navBar.type, rules)
}
