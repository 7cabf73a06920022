import { accessway, visitorStatus } from '@/contract/enums'
import type { MessageExtra, ReplyType } from '@/contract/message'
import { sameId } from '@/www/modules/common/ids'
import { getCurrentOperatorId } from '../../lookups'
import { checkPermissions } from '../../permissions'
import { inputSection, type ReplyTab } from '../input/inputSection'
import { settledChat } from '../openChat'

/**
 * To whom a message goes and how. It is taken at the click: what is ready only later, such as a voice or a picture,
 * still reaches the visitor it was made for.
 */
export interface Target {
  visitorid: string
  sessionid: string
  extra: MessageExtra
}

/** Whether the agent may write into the open conversation. */
export function canSend(): boolean {
  const session = settledChat()
  if (!session) return false
  if (session.accessway === accessway.colleague) return true
  const { status, chatoperatorids } = session
  if (status === visitorStatus.visit || status === visitorStatus.leave) return checkPermissions('k1')
  if (status !== visitorStatus.chat || checkPermissions('k6') || !chatoperatorids) return true
  return chatoperatorids.split(',').some((id) => sameId(id, getCurrentOperatorId()))
}

const replyTypes: Record<ReplyTab, ReplyType> = { normal: 0, inside: 1, anonym: 2 }

export const getReplyType = (): ReplyType => replyTypes[inputSection.tab]

/** The reply tab and the banner as they are now. */
export function getExtra(): MessageExtra {
  const banner = inputSection.getEditReply()
  const replytype = getReplyType()
  if (!banner) return { replytype }
  return banner.act === 'reply'
    ? { replytype, reply_msgid: banner.msgid }
    : { replytype, edit_msgid: banner.msgid }
}

/** The open conversation as target; none while no conversation is open or another one is being opened. */
export function currentTarget(): Target | undefined {
  const session = settledChat()
  return session
    ? { visitorid: session.visitorid, sessionid: session.sessionid, extra: getExtra() }
    : undefined
}
