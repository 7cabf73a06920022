import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { NICKNAME_MARK } from '@/contract/autoReplies'
import type { ReplyMessage } from './contents'

/** Calls the customer by their name where a text holds the mark for it. */
export function withNickname(message: ReplyMessage, nickname: string): ReplyMessage {
  if (message.contenttype !== contentType.txt) return message
  const { content } = JSON.parse(message.content) as MessageContents['txt']
  const named = content.replaceAll(NICKNAME_MARK, () => plainAsMarkup(nickname))
  return { ...message, content: JSON.stringify({ content: named }) }
}
