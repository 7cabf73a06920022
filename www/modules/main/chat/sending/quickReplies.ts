import { channelCan, type ChannelAbility } from '@/contract/channelRules'
import { contentType } from '@/contract/enums'
import type { MessageButton } from '@/contract/message'
import type { FastReply, FastReplyContents } from '@/contract/quickReplies'
import { isText } from '@/www/shared/quickReplies/quickReplyPanel'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'
import { sendMessage, type Outgoing } from './send'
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

const pick = <T extends object, K extends keyof T>(record: T, ...keys: K[]) =>
  Object.fromEntries(keys.map((key) => [key, record[key]])) as Pick<T, K>

function contentOf({ contenttype: kind, content }: FastReply): Outgoing {
  const record = <K extends keyof FastReplyContents>(_kind: K) => JSON.parse(content) as FastReplyContents[K]
  switch (kind) {
    case 2:
      return { contenttype: contentType.img, content: pick(record(2), 'url', 'thumburl'), lastmsg: '[IMG]' }
    case 3: {
      const file = pick(record(3), 'url', 'name', 'savename', 'length')
      return { contenttype: contentType.file, content: file, lastmsg: '[FILE]' }
    }
    case 4: {
      const link = pick(record(4), 'linkurl', 'imgurl', 'title', 'description')
      return { contenttype: contentType.imgtxtlink, content: link, lastmsg: '[IMGTXTLINK]' }
    }
    case 5: {
      const voice = pick(record(5), 'url', 'playlength', 'length')
      return { contenttype: contentType.voice, content: voice, lastmsg: '[VOICE]' }
    }
    default: {
      const text = { content: content.replace(/\r\n|\n|\r/g, '<br>') }
      return { contenttype: contentType.txt, content: text, lastmsg: content }
    }
  }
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
  const buttons = isText(reply) && reply.buttons && (JSON.parse(reply.buttons) as MessageButton[])
  const extra = buttons ? { ...target.extra, buttons } : target.extra
  sendMessage({ ...target, extra }, contentOf(reply))
  inputSection.focus()
}
