import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { introductionLink } from '@/contract/replyLinks'
import big5 from '@/contract/languages/wechatoa/wechatoa_big5.json'
import cn from '@/contract/languages/wechatoa/wechatoa_cn.json'
import en from '@/contract/languages/wechatoa/wechatoa_en.json'
import kr from '@/contract/languages/wechatoa/wechatoa_kr.json'
import th from '@/contract/languages/wechatoa/wechatoa_th.json'
import vi from '@/contract/languages/wechatoa/wechatoa_vi.json'
import type { ReplyMessage } from './contents'

/** Pages put the mark into a text as its agent reads it. */
const captions = [cn, big5, en, kr, th, vi].map(({ autoreply_24: caption }) => caption)

const MARK = /#introduction:([^#]*)#/g

/** Texts keep a mark of its own, which holds whatever the pages call it later. */
export const withMarks = (content: string): string =>
  captions.reduce((text, caption) => text.replaceAll(`[${caption}]`, `#introduction:${caption}#`), content)

/** As pages know it. */
export const withCaptions = (content: string): string => content.replace(MARK, '[$1]')

/** Makes the mark for the follower's name and picture a link by which they agree to give them. */
export function withIntroduction(message: ReplyMessage, appid: string): ReplyMessage {
  if (message.contenttype !== contentType.txt) return message
  const { content } = JSON.parse(message.content) as MessageContents['txt']
  const linked = content.replace(MARK, (_, caption: string) => introductionLink(caption, appid))
  return { ...message, content: JSON.stringify({ content: linked }) }
}
