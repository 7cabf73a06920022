/*
 * Turns the messages of a conversation into HTML for an exported page. `messageWriter` is called
 * once per export with its texts, names and file addresses, and returns a function that writes one
 * message at a time. That function sends messages of neither visitor nor company to `eventOf`; the
 * others get a head, a quote, a body chosen by content type, buttons and remarks. The helpers
 * escape the words of a message before they put them into markup.
 */
import { contentType, msgType } from '@/contract/enums'
import type { Answered, EventContents, Message, MessageContents, MessageExtra } from '@/contract/message'
import { buttonsBelow } from '@/contract/messageButtons'
import { fromCompany, fromVisitor } from '@/contract/messageSides'
import { htmlEncode } from '@/contract/text/htmlEncode'
import { wholeAddress } from '@/contract/text/links'
import { linesOf } from '@/contract/text/markupWords'
import { eventReaders, type Event, type Reader } from '@/contract/languages/eventTexts'
import type { Names } from './names'
import type { TextOf } from '@/cloud/language/languages/exportTexts'

/** Texts of strangers: nothing in them becomes more than text. */
export const escaped = (text: unknown): string => htmlEncode(String(text ?? ''))

/** Gives the address of a file as the page reaches it, inside the export where it lies there. */
type FileAt = (url: string) => string

/**
 * Escaping has to come before the line breaks, or the `<br>` would itself be shown as text.
 */
const line = (text: string) => `<div>${escaped(text).replaceAll('\n', '<br>')}</div>`
/**
 * Only web addresses and files inside the export become links or media. Anything else, such as
 * 'javascript:…' or 'data:…', is shown as plain text.
 */
const isWeb = (url: string) => /^(https?:\/\/|\.\.\/files\/)/i.test(url)
const linked = (url: string, text: string) =>
  isWeb(url) ? `<a href="${escaped(url)}">${escaped(text || url)}</a>` : escaped(text || url)

/** As conversations show it: a few kilobytes can hold a picture that takes seconds to draw, or a film. */
function pictureOf(fileAt: FileAt, url = '', thumburl = ''): string {
  // Resolved before it is tested, as a stored address may pass `isWeb` only in the form that the
  // page uses.
  const address = fileAt(url)
  if (!isWeb(address)) return escaped(address)
  const small = thumburl ? fileAt(thumburl) : address
  return `<a href="${escaped(address)}"><img src="${escaped(small)}" alt="" loading="lazy"></a>`
}

/**
 * Answers in forms bring a `title`, cards a `label`. An empty title still counts as one; only a
 * missing one gives way to the label.
 */
const rowsOf = (rows: readonly { title?: string; label?: string; value?: string }[]) =>
  rows
    .map(({ title, label, value }) => `<div><b>${escaped(title ?? label)}</b> ${escaped(value)}</div>`)
    .join('')

/**
 * A missing value is read as null, but an empty or broken text throws, which the writer's `catch`
 * turns into an empty result.
 */
const parsed = <T>(text: unknown): T => JSON.parse(String(text ?? 'null')) as T

/**
 * Answers with a `field` are titled in the language of the export: the field 'name' takes the text
 * 'customer_name'. Others keep the title they were stored with.
 */
const answersIn = (content: unknown, text: TextOf) =>
  parsed<Answered[]>(content).map(({ title, value, field }) => ({
    title: field ? text(`customer_${field}` as 'customer_name') : title,
    value,
  }))

type Content = Record<string, string> & { extra?: string }

const isVisitors = ({ msgtype }: Message) => fromVisitor.includes(msgtype)

/**
 * A visitor's words are taken literally. Those of the company are markup and are reduced to lines
 * of text, with the edited version in place of the first where there is one.
 */
function wordsOf(message: Message, content: Content): string {
  const { edited_content: edited }: MessageExtra = content.extra ? parsed(content.extra) : {}
  const words = content.content ?? ''
  return isVisitors(message) ? words : linesOf(edited || words)
}

function bodyOf(message: Message, content: Content, text: TextOf, fileAt: FileAt): string {
  const url = content.url ? fileAt(content.url) : ''
  const media = (markup: string) => (isWeb(url) ? markup : escaped(url))
  switch (message.contenttype) {
    case contentType.txt:
      return line(wordsOf(message, content))
    case contentType.img:
      // Gets the stored address rather than `url`, because `pictureOf` resolves it itself and
      // would otherwise do so twice.
      return pictureOf(fileAt, content.url, content.thumburl)
    case contentType.voice:
      // With `preload="none"` a page full of recordings fetches none of them until one is played.
      return media(`<audio controls preload="none" src="${escaped(url)}"></audio>`)
    case contentType.video:
      return media(`<video controls preload="none" src="${escaped(url)}"></video>`)
    case contentType.file:
      return linked(url, content.name!)
    case contentType.imgtxtlink:
      // The link leads to a page and not to a file of the conversation, so it goes through
      // `wholeAddress` instead of `fileAt`.
      return `${linked(wholeAddress(content.linkurl!), content.title!)}${line(content.description!)}`
    case contentType.xhscommentmsg:
      return line(`${text('string50')} ${content.content}`)
    case contentType.appcard:
      return line(content.title!)
    case contentType.txtlist:
      return (
        line(content.content!) +
        (content.list as unknown as { text: string }[]).map((one) => line(`· ${one.text}`)).join('')
      )
    case contentType.form:
      return rowsOf(answersIn(content.content, text))
    case contentType.leaveform: {
      // No pictures can be a missing field, an empty text or a stored null; all three end as an
      // empty list.
      const pictures = parsed<MessageContents['img'][] | null>(content.images || 'null') ?? []
      const images = pictures.map((picture) => pictureOf(fileAt, picture.url, picture.thumburl))
      return rowsOf(answersIn(content.content, text)) + images.join('')
    }
    case contentType.score: {
      const { score, tags, remark } = content as unknown as { score: number; tags?: string[]; remark: string }
      // Only a score of 1, as number or text, counts as satisfied.
      const verdict = text(Number(score) === 1 ? 'scoresat' : 'scoreunsat')
      // Empty parts drop out before joining: a verdict with the tags 'fast' and 'kind' and no
      // remark ends in 'fast, kind', without a trailing comma.
      return `<b>${escaped(text('scoretitle'))}</b>${line([verdict, ...(tags ?? []), remark].filter(Boolean).join(', '))}`
    }
    case contentType.dymsgcard:
    case contentType.xhsmsgtool:
    case contentType.kscard: {
      const card = parsed<{ title?: string; clist?: { label: string; value: string }[] }>(content.content)
      return card.clist ? rowsOf(card.clist) : line(card.title ?? text('string48'))
    }
    default:
      return line(text('unknownmsg'))
  }
}

/** What agents' windows say below a message: that words stopped it or were hidden in it, and that it was a note. */
function remarksOn(isTheirs: boolean, extra: MessageExtra, text: TextOf): string {
  // Flags can be numbers, texts or missing: '1' counts, while '0' gives 0 and undefined gives NaN,
  // which are both false.
  const isMarked = Number(extra.entsenshit) || Number(extra.botsenshit)
  // A visitor's message is never labelled as a note, whatever its `extra` holds.
  const replytype = isTheirs ? 0 : Number(extra.replytype)
  const remarks = [
    replytype === 1 && text('chatenter_1'),
    replytype === 2 && text('chatenter_7'),
    isMarked && text(isTheirs ? 'desensitization_tip' : 'sensitive_word_tip'),
  ].filter(Boolean)
  return remarks.length ? `<small>${escaped(remarks.join(' · '))}</small>` : ''
}

/**
 * From code to name, because the readers of events are found by name while messages carry the
 * code.
 */
const eventNames = new Map<number, string>(Object.entries(msgType).map(([name, code]) => [code, name]))

/** How messages that are no texts are quoted. */
const quotedNames: Partial<Record<number, Parameters<TextOf>[0]>> = {
  [contentType.img]: 'string36',
  [contentType.file]: 'string37',
  [contentType.voice]: 'string39',
  [contentType.video]: 'string43',
}

interface Told {
  /** The name of who had the conversation, and their channel. */
  visitor: string
  accessway: number
  time: string
  /** All messages of the conversation. */
  among: readonly Message[]
}

/** Writes messages for one export, in its language. */
export function messageWriter(text: TextOf, names: Names, fileAt: FileAt) {
  const events = eventReaders(text, () => false)

  // The nickname stored with the message wins; the names of the export are asked only where it is
  // empty.
  const senderOf = ({ msgtype, sender, nickname }: Message) =>
    nickname || (msgtype === msgType.robotmsg ? names.robot(sender) : names.agent(sender))

  function eventOf(message: Message, content: Content): string {
    // An event without a reader yields no parts, so nothing is written for it.
    const read = events[eventNames.get(message.msgtype) as Event] as Reader<Event> | undefined
    const told = read?.(
      content as unknown as EventContents[Event],
      content.extra ? parsed(content.extra) : {},
    )
    const shown = [told?.text ?? linesOf(told?.markup ?? ''), told?.marked, told?.summary].filter(Boolean)
    return shown.length ? `<p class="event">${escaped(shown.join(' '))}</p>` : ''
  }

  /** What a message answers, as far as it stands in the same conversation. */
  function quoteIn(among: readonly Message[], { reply_msgid }: MessageExtra): string {
    // The reply may name either id of a message, so both are compared. If the message isn't in
    // `among`, the quote is left out and the reply itself still appears.
    const quoted =
      reply_msgid && among.find(({ msgid, clientmsgid }) => [msgid, clientmsgid].includes(reply_msgid))
    if (!quoted) return ''
    const name = quotedNames[quoted.contenttype]
    // Pictures, files and recordings are quoted by the name of their kind, everything else by its
    // words, which may be empty.
    const said = name ? text(name) : wordsOf(quoted, parsed<Content>(quoted.content))
    return `<small>${escaped(`${text('replymsg')} ${said}`)}</small>`
  }

  /** One message as markup; one that can't be read leaves nothing. */
  return (message: Message, { visitor, time, accessway, among }: Told): string => {
    // Everything is built inside the `try`, so one unreadable message costs only itself and the
    // export goes on with the next.
    try {
      const content = parsed<Content>(message.content)
      const isTheirs = isVisitors(message)
      if (!isTheirs && !fromCompany.includes(message.msgtype)) return eventOf(message, content)
      const extra: MessageExtra = content.extra ? parsed(content.extra) : {}
      // Only the company's side can have notes, which get a class of their own so that the page
      // can set them apart.
      const isNote = !isTheirs && Number(extra.replytype) === 1
      const side = isTheirs ? 'theirs' : isNote ? 'ours note' : 'ours'
      const head = `<small>${escaped(isTheirs ? visitor : senderOf(message))} ${time}</small>`
      const said = `<div class="said">${quoteIn(among, extra)}${bodyOf(message, content, text, fileAt)}</div>`
      const buttons = buttonsBelow(extra, accessway).map(({ title }) => `[${title}]`)
      const below = buttons.length ? `<small>${escaped(buttons.join(' '))}</small>` : ''
      return `<div class="${side}">${head}${said}${below}${remarksOn(isTheirs, extra, text)}</div>`
    } catch {
      return ''
    }
  }
}
