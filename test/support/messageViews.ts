/*
 * Puts one text into the fields of many kinds of message and draws them twice on one page, as rows
 * of the open conversation and as history. `messagesWith` makes the list; `drawEverywhere`
 * prepares the language, the configuration and the open session, appends the messages to the
 * stream and mounts both views. The stream and the open session belong to their modules and
 * outlast a call, whereas the body of the document is replaced each time. It needs a `document`,
 * so it has to run in a page.
 */
import { createApp, h } from 'vue'
import { contentType, msgType } from '@/contract/enums'
import type { Message, MsgType } from '@/contract/message'
import type { Session } from '@/contract/session'
import { Main_MultiLang } from '@/www/i18n/main'
import { openChat } from '@/www/views/main/chat/openChat'
import { appendMessages } from '@/www/views/main/chat/stream/messages'
import { isMessage, stream } from '@/www/views/main/chat/stream/stream'
import { mergeConfig } from '@/www/shared/config/config'
import HistoryMessages from '@/www/shared/messages/HistoryMessages.vue'
import StreamRow from '@/www/views/main/chat/stream/StreamRow.vue'

/** A message of every kind in which a stranger's words reach an agent, with the same text in each of its places. */
function messagesWith(text: string): Message[] {
  // Gives a JSON string and not an array, because it goes into a `content` that is itself turned
  // into JSON later. `lines('x')` with the text `y` yields one entry with title and label `x` and
  // value `y`.
  const lines = (...titles: string[]) =>
    JSON.stringify(titles.map((title) => ({ title, value: text, label: title })))
  // These differ in `contenttype` and all go out as `visitormsg`. The keys are checked against the
  // enum, so a misspelt kind does not compile.
  const contents: Partial<Record<keyof typeof contentType, object>> = {
    txt: { content: text },
    file: { url: text, name: text, length: 1 },
    img: { url: text, thumburl: '' },
    video: { url: text, thumburl: text },
    form: { content: lines(text) },
    leaveform: { content: lines(text), images: JSON.stringify([{ url: text, thumburl: '' }]) },
    score: { score: 1, tags: [text], remark: text },
    dymsgcard: { content: JSON.stringify({ ctype: 0, clist: [{ label: text, value: text }] }) },
    xhsmsgtool: { card_type: 0, content: JSON.stringify({ cover: text, title: text, nickname: text }) },
  }
  // Here the kind lies in `msgtype` instead, and each is sent with the content type `txt`.
  const events: Partial<Record<keyof typeof msgType, object>> = {
    operatortransferchat: { sender: 2, receiver: 3, nickname: text, targetname: text, remark: text },
    blacklist: { isblack: true, nickname: text, reason: text },
    sessionsummary: { nickname: text, summary: text },
    chatexplain: { content: text },
    formmenuclick: { content: text },
  }
  // The id joins both types, as no two messages of the list share the pair. `translate` carries
  // the text too, whatever the kind.
  const message = (msgtype: MsgType, contenttype: number, content: object, index: number) =>
    ({
      msgid: `${msgtype}-${contenttype}`,
      seqid: index + 1,
      msgtype,
      contenttype,
      content: JSON.stringify(content),
      createtime: 1,
      visitorid: 'v',
      sender: '',
      receiver: '',
      state: 1,
      translate: text,
    }) as Message
  // The nine contents get `seqid` 1 to 9 and the five events 21 to 25, as 20 is added to their
  // index; the ranges would meet only with more than 20 contents. The casts to `'txt'` and
  // `'blacklist'` merely satisfy the compiler, for `Object.entries` gives plain strings; the real
  // name does the lookup.
  return [
    ...Object.entries(contents).map(([name, content], index) =>
      message(msgType.visitormsg, contentType[name as 'txt'], content, index),
    ),
    ...Object.entries(events).map(([name, content], index) =>
      message(msgType[name as 'blacklist'], contentType.txt, content, index + 20),
    ),
  ]
}

/** Draws them in the open conversation and, below, as a past one. */
export async function drawEverywhere(text: string): Promise<void> {
  await Main_MultiLang.load('en')
  mergeConfig({ RolePermissions: 'k5' })
  // The session tells of pages the visitor came from and was on; their addresses and titles carry
  // the text as well.
  const pages = { pagerefer: text, pageurl: text, pagetitle: text, chatpage: text, chatpagetitle: text }
  const session = { visitorid: 'v', accessway: 100, nickname: text, ...pages } as Session
  // The session has the same `visitorid`, `v`, as the messages, so they belong to the open
  // conversation.
  openChat.current = session
  const messages = messagesWith(text)
  appendMessages(messages)
  const place = document.createElement('main')
  document.body.replaceChildren(place)
  // `stream` is read inside the render function, so rows appended later are drawn too. `isMessage`
  // leaves out entries of the stream that are not messages.
  createApp(() => [
    stream.value.filter(isMessage).map((entry) => h(StreamRow, { entry, key: entry.key })),
    h(HistoryMessages, { session, messages }),
  ]).mount(place)
}
