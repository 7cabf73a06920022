import { mayReply } from '@/contract/conversationRights'
import type { MessageExtra, ReplyType } from '@/contract/message'
import type { ReplyTab } from '@/www/shared/replyBox/replyBox'
import { inputSection } from '../input/inputSection'
import { actor } from '../list/viewer'
import { openChat } from '../openChat'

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
  const session = openChat.current
  return session !== null && mayReply(session, actor())
}

const tabs: readonly ReplyTab[] = ['normal', 'inside', 'anonym']

export const getReplyType = (): ReplyType => tabs.indexOf(inputSection.tab) as ReplyType

export const tabOf = (replytype: ReplyType): ReplyTab => tabs[replytype] ?? 'normal'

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
  const session = openChat.current
  return session
    ? { visitorid: session.visitorid, sessionid: session.sessionid, extra: getExtra() }
    : undefined
}
