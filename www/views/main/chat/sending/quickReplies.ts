import { channelCan, type ChannelAbility } from '@/contract/channelRules'
import { contentType } from '@/contract/enums'
import type { FastReply } from '@/contract/quickReplies'
import { replyButtons, replyContent } from '@/www/shared/quickReplies/replyContent'
import { inputSection } from '../input/inputSection'
import { withLanguage } from '../input/transSettings'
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

/** The conversation that is open now, if the agent may write there, and the language that texts go out in. */
export function replyTarget(): (Target & { channel: number }) | undefined {
  const session = openChat.current
  const target = canSend() ? currentTarget() : undefined
  return session && target
    ? { ...target, extra: withLanguage({ replytype: getReplyType() }), channel: session.accessway }
    : undefined
}

export function fastreplySend(reply: FastReply, target = replyTarget()): void {
  if (!target || !accepts(target.channel, reply.contenttype)) return
  const buttons = replyButtons(reply)
  const message = replyContent(reply)
  const extra = { ...target.extra, ...(buttons.length && { buttons }) }
  if (message.contenttype !== contentType.txt) delete extra.to_lang
  sendMessage({ ...target, extra }, message)
  inputSection.focus()
}
