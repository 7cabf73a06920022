import { z } from 'zod'
import { replyKind, type ReplyKind } from '@/contract/autoReplies'
import { accessway, contentType } from '@/contract/enums'
import { sentTool } from '@/contract/marketing'
import type { MessageContents } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { keywordLink, programLink, webLink } from '@/contract/replyLinks'
import { encodeKept } from '@/contract/text/htmlEncode'
import { linesOf } from '@/contract/text/markupWords'
import { numeric } from '@/contract/schemas'

/** A message that a reply is made of. */
export interface ReplyMessage {
  contenttype: number
  /** As JSON text. */
  content: string
}

const message = <Form extends keyof MessageContents>(
  form: Form,
  content: MessageContents[Form],
): ReplyMessage => ({ contenttype: contentType[form], content: JSON.stringify(content) })

/** Reads a stored content; nothing for a box in which nothing was written or chosen. */
type Reader = (stored: unknown) => ReplyMessage | undefined

const word = z.string().catch('')
const list = <Item extends z.ZodType>(item: Item) => z.union([z.array(item), item.transform((one) => [one])])

/** Material as its page chose it, JSON text in a content; '""' where none was chosen. */
function chosen<Shape extends z.ZodRawShape>(
  shape: Shape,
  send: (record: z.output<z.ZodObject<Shape>>) => ReplyMessage | undefined,
): Reader {
  const form = z.object(shape)
  return (stored) => {
    const record = form.safeParse(recordIn(String(stored)))
    return record.success ? send(record.data) : undefined
  }
}

function recordIn(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Markup without a character to read sends nothing. */
const markupText: Reader = (stored) => {
  const content = String(stored)
  return linesOf(content) ? message('txt', { content }) : undefined
}

const picture = chosen({ url: word, thumburl: word }, ({ url, thumburl }) =>
  url ? message('img', { url, thumburl: thumburl || url }) : undefined,
)
const video = chosen({ url: word, thumburl: word }, ({ url, thumburl }) =>
  url ? message('video', { url, thumburl }) : undefined,
)
/** Lengths are seconds, or a text such as "00:01:30". */
const secondsOf = (length: string | number) =>
  String(length)
    .split(':')
    .reduce((sum, part) => sum * 60 + (Number(part) || 0), 0)
const playlength = z.union([z.string(), z.number()]).catch(0).transform(secondsOf)
const audio = chosen({ url: word, playlength }, ({ url, playlength: seconds }) =>
  url ? message('voice', { url, playlength: seconds }) : undefined,
)
const article = chosen(
  { title: word, description: word, imgurl: word, url: word, linkurl: word },
  ({ title, description, imgurl, url, linkurl }) =>
    title || imgurl
      ? message('imgtxtlink', { title, description, imgurl, linkurl: linkurl || url })
      : undefined,
)
const card = chosen(
  { title: word, url: word, appid: word, appname: word, headimg: word, pagepath: word },
  ({ url: imgurl, ...record }) => (record.title ? message('appcard', { ...record, imgurl }) : undefined),
)

/** WeChat's codes of contents, which its custom menus share. */
const officialAccount: Record<number, Reader> = {
  0: markupText,
  1: picture,
  3: audio,
  4: video,
  5: article,
  7: card,
}
const customerService: Record<number, Reader> = { 0: markupText, 1: picture, 2: article }

const weChatItems = list(z.object({ contenttype: numeric, cont: z.string() }))

const menuItem = z.object({
  type: word,
  click: z.object({ content: word }).optional(),
  view: z.object({ content: word, url: word }).optional(),
  miniprogram: z.object({ content: word, appid: word, pagepath: word }).optional(),
})
const menu = z.object({ head_content: word, list: z.array(menuItem), tail_content: word })

/** An item that was of another type before still holds that part. */
function itemLink({ type, click, view, miniprogram }: z.output<typeof menuItem>): string {
  if (type === 'view' && view) return webLink(view.content, view.url)
  if (type === 'miniprogram' && miniprogram)
    return programLink(miniprogram.content, miniprogram.appid, miniprogram.pagepath)
  return click ? keywordLink(click.content, click.content) : ''
}

const welcome = z.union([
  z
    .object({ contenttype: numeric.pipe(z.literal(1)), cont: z.string() })
    .transform(({ cont }) => markupText(cont)),
  z
    .object({ contenttype: numeric.pipe(z.literal(2)), cont: menu })
    .transform(({ cont: { head_content, list: items, tail_content } }) =>
      message('txt', {
        content: [encodeKept(head_content), ...items.map(itemLink), encodeKept(tail_content)]
          .filter(Boolean)
          .join('<br>'),
      }),
    ),
])

/** The marketing cards of an account, each with the form of its messages. */
const cardForms = new Map([
  [accessway.douyin, 'dymsgcard'],
  [accessway.kuaishou, 'kscard'],
  [accessway.xiaohongshu, 'xhsmsgtool'],
] as const)

/** Texts and pictures have WeChat's codes; all others are those of marketing cards. */
const shortVideo = (channel: number, form: 'dymsgcard' | 'kscard' | 'xhsmsgtool') => (content: unknown) =>
  sent(
    weChatItems.parse(content).map(({ contenttype, cont }) => {
      if (contenttype < 2) return customerService[contenttype]?.(cont)
      const tool = sentTool(channel, cont)
      return tool && message(form, tool)
    }),
  )

/** LINE and Telegram name contents with the codes of messages; a record may stand there as JSON text. */
const record = z.preprocess(
  (stored) => (typeof stored === 'string' ? stored : JSON.stringify(stored)),
  z.string(),
)
const botItems = list(z.object({ contenttype: numeric, content: record }))
const sound = chosen({ url: word, len: playlength }, ({ url, len }) =>
  url ? message('voice', { url, playlength: len }) : undefined,
)
const bot: Record<number, Reader> = {
  [contentType.txt]: (text) =>
    String(text).trim() ? message('txt', { content: plainAsMarkup(String(text)) }) : undefined,
  [contentType.img]: picture,
  [contentType.voice]: sound,
  [contentType.video]: video,
}

const sent = (messages: readonly (ReplyMessage | undefined)[]) =>
  messages.filter((one): one is ReplyMessage => one !== undefined)

const readers = new Map<number, (content: unknown, kind: ReplyKind) => ReplyMessage[]>([
  [
    accessway.mp,
    (content) =>
      sent(weChatItems.parse(content).map(({ contenttype, cont }) => officialAccount[contenttype]?.(cont))),
  ],
  [
    accessway.wxkefu,
    (content, kind) =>
      kind === replyKind.followed
        ? sent([welcome.parse(content)])
        : sent(
            weChatItems.parse(content).map(({ contenttype, cont }) => customerService[contenttype]?.(cont)),
          ),
  ],
  ...[accessway.line, accessway.telegram].map(
    (channel) =>
      [
        channel,
        (content: unknown) =>
          sent(botItems.parse(content).map(({ contenttype, content: stored }) => bot[contenttype]?.(stored))),
      ] as const,
  ),
  ...[...cardForms].map(([channel, form]) => [channel, shortVideo(channel, form)] as const),
])

/**
 * The messages that a stored content sends to customers of a channel; it throws for one that can't be read.
 * `replyMessages(accessway.mp, rule.content)`
 */
export const replyMessages = (
  channel: number,
  content: string,
  kind: ReplyKind = replyKind.keyword,
): ReplyMessage[] => readers.get(channel)!(JSON.parse(content), kind)

export function isReadable(channel: number, kind: ReplyKind, content: string): boolean {
  try {
    replyMessages(channel, content, kind)
    return true
  } catch {
    return false
  }
}
