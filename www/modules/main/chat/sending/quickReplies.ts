import { channelCan, type ChannelAbility } from '@/contract/channelRules'
import type { FastReply } from '@/contract/quickReplies'
import { replyButtons, replyContent } from '@/www/shared/quickReplies/replyContent'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'
import { sendMessage } from './send'
import { canSend, currentTarget, getReplyType, type Target } from './target'

/** What a channel must take for each kind of quick reply to be sent there; texts and pictures go everywhere. */
const needs: readonly (ChannelAbility | 'nothing')[] = [
  'nothing',
  'richText',
  'nothing',
  'file',
  'link',
  'voice',
]

function accepts(channel: number, kind: number): boolean {
  const ability = needs[kind]
  return ability === 'nothing' || (ability !== undefined && channelCan(channel, ability))
}

/** Whether the open conversation takes a quick reply of that kind now. */
export function fastreplyCanSend(kind: number): boolean {
  const session = openChat.current
  return session !== null && canSend() && accepts(session.accessway, kind)
}

/** The conversation that is open now, if the agent may write there. */
export function replyTarget(): (Target & { channel: number }) | undefined {
  const session = openChat.current
  const target = canSend() ? currentTarget() : undefined
  return session && target
    ? { ...target, extra: { replytype: getReplyType() }, channel: session.accessway }
    : undefined
}

export function fastreplySend(reply: FastReply, target = replyTarget()): void {
  if (!target || !accepts(target.channel, reply.contenttype)) return
  const buttons = replyButtons(reply)
  const extra = buttons.length ? { ...target.extra, buttons } : target.extra
  sendMessage({ ...target, extra }, replyContent(reply))
  inputSection.focus()
}
