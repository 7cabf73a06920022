/*
 * Turns the error code of a failed transfer into a sentence and finds out what is left to hand
 * over. The sessions are loaded anew for that, since a batch may have succeeded in part. The
 * transfer dialog opens again with the result.
 */
import { mayTransfer } from '@/contract/conversationRights'
import { enumErrorCode } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { sameId } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { getVisitorName } from '@/www/shared/config/lookups'
import { listed } from '@/www/common/util/listed'
import { actor } from '../list/viewer'

/**
 * A code that isn't listed here gets the general text in reasonOf.
 */
const reasons: Partial<Record<number, 'transfer_away' | 'transfer_denied' | 'transfer_over'>> = {
  [enumErrorCode.operatorid_invalid]: 'transfer_away',
  [enumErrorCode.operator_status_error]: 'transfer_away',
  [enumErrorCode.authorize_error]: 'transfer_denied',
  [enumErrorCode.session_status_error]: 'transfer_over',
  [enumErrorCode.session_not_exist]: 'transfer_over',
}

function reasonOf(code: number): string {
  const reason = reasons[code]
  return reason ? Chat_MultiLang.getLngStr(reason) : Main_MultiLang.getLngStr('string12')
}

/** Why a transfer was refused, and which of the conversations can still be handed to somebody. */
export async function refusalOf(code: number, visitorids: readonly string[], receiver: string) {
  // A failed reload counts as no knowledge; a rejection would keep the agent from hearing of the
  // refusal at all.
  const sessions = await api.invoke('hostChat', 'reloadSessions', { type: 'allChat' }).catch(() => undefined)
  // Where nothing can be learned, all of them are offered once more.
  if (!sessions) return { why: reasonOf(code), left: visitorids }
  // If one of three conversations has reached the receiver, two are left. The operator type is
  // compared as well, because a robot may have the receiver's id.
  const left = sessions.filter(
    (session) =>
      visitorids.includes(session.visitorid) &&
      mayTransfer(session, actor()) &&
      !(session.currentoperatortype === 0 && sameId(session.currentoperatorid, receiver)),
  )
  const names = visitorids.length > 1 ? ` ${listed(left.map(getVisitorName))}` : ''
  return { why: `${reasonOf(code)}${names}`, left: left.map(({ visitorid }) => visitorid) }
}
