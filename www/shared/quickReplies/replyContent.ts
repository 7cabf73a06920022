import { contentType } from '@/contract/enums'
import type { ContentType, MessageButton, MessageContents } from '@/contract/message'
import { listedMarkup, plainAsMarkup } from '@/contract/plainAsMarkup'
import type { FastReply, FastReplyContents } from '@/contract/quickReplies'
import { sentMarkup } from '@/contract/quickReplyLimits'
import { LINK, writtenOut } from '@/contract/text/writtenLinks'
import { wordsOf } from '@/www/shared/messages/plainText'

/** A quick reply as the message that it becomes. */
export interface ReplyContent {
  contenttype: ContentType
  content: MessageContents['txt' | 'img' | 'file' | 'imgtxtlink' | 'voice']
  /** What lists show of it. */
  lastmsg: string
}

const pick = <T extends object, K extends keyof T>(record: T, ...keys: K[]) =>
  Object.fromEntries(keys.map((key) => [key, record[key]])) as Pick<T, K>

type ReplyText = Pick<FastReply, 'contenttype' | 'content'>

/** A text reply as markup: one without formats is kept as it was typed. */
export const replyMarkup = ({ contenttype, content }: ReplyText): string =>
  contenttype === 1 ? content : plainAsMarkup(content)

/** Its words, each line on its own, with the addresses of links. */
export const replyWords = ({ contenttype, content }: ReplyText): string =>
  contenttype === 1 ? wordsOf(content.replace(LINK, writtenOut)) : content

export function replyContent(reply: FastReply): ReplyContent {
  const { contenttype: kind, content } = reply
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
      const text = { content: sentMarkup(reply) }
      return { contenttype: contentType.txt, content: text, lastmsg: listedMarkup(replyMarkup(reply)) }
    }
  }
}

/** The buttons that go out with a text. */
export const replyButtons = ({ contenttype, buttons }: FastReply): MessageButton[] =>
  contenttype <= 1 && buttons ? (JSON.parse(buttons) as MessageButton[]) : []
