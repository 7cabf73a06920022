import { shallowReactive } from 'vue'
import { accessway, contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import type { ForwardTarget } from '@/contract/session'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { readMessage, replyTypeOf } from '@/www/shared/messages/readMessage'
import { isVisitors } from '@/www/shared/messages/side'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { languageFor } from '../input/transSettings'
import { whyNotSent } from '../sending/failures'

export const MOST_RECEIVERS = 10

/** What goes on of each kind of message; others can't be forwarded. */
const forwarded: Partial<Record<number, readonly string[]>> = {
  [contentType.txt]: ['content'],
  [contentType.img]: ['url', 'thumburl'],
  [contentType.file]: ['url', 'name', 'length'],
  [contentType.video]: ['url', 'thumburl', 'length'],
}

/**
 * The content of the copies as JSON text; an edited text goes on as it reads now, a note as a note. What a visitor wrote
 * becomes markup, as all that the company sends.
 */
function forwardContent(message: Message): string | undefined {
  const keys = forwarded[message.contenttype]
  if (!keys) return undefined
  const { content, extra } = readMessage(message)
  const text = String(extra.edited_content || content.content)
  const current: Record<string, unknown> = {
    ...content,
    content: isVisitors(message) ? plainAsMarkup(text) : text,
  }
  const copied = keys.map((key) => [key, current[key]])
  return JSON.stringify({
    contenttype: message.contenttype,
    ...Object.fromEntries(copied),
    ...(replyTypeOf(extra) === 1 && { extra: JSON.stringify({ replytype: 1 }) }),
  })
}

/** Platforms would show only the words of an agent's link or picture. A note stays inside, and keeps both. */
function isFormatted(message: Message): boolean {
  if (message.contenttype !== contentType.txt || isVisitors(message)) return false
  const { content, extra } = readMessage(message)
  return replyTypeOf(extra) !== 1 && /<(?:a|img)\b/i.test(extra.edited_content || String(content.content))
}

/** The languages of those who shall read it in their own, by the agent's choice in the chat. */
function languagesOf(message: Message, chosen: readonly ForwardTarget[]): Record<string, string> | undefined {
  const { to_lang } = readMessage(message).extra
  const all = chosen.flatMap(({ visitorid, accessway: channel, lng = '' }) => {
    const language = channel === accessway.colleague ? undefined : languageFor({ visitorid, lng })
    return language && language !== to_lang ? [[visitorid, language] as const] : []
  })
  return all.length ? Object.fromEntries(all) : undefined
}

const take = newestAnswer()

/** Forwards a message to other visitors. */
export const relay = shallowReactive({
  open: false,
  message: undefined as Message | undefined,
  word: '',
  found: [] as readonly ForwardTarget[],
  /** In the order in which they were chosen. */
  chosen: [] as readonly ForwardTarget[],
  note: '',

  show(message: Message): void {
    Object.assign(relay, { message, found: [], chosen: [], note: '', open: true })
    void relay.search('')
  },

  async search(word: string): Promise<void> {
    relay.word = word
    const { contenttype } = relay.message!
    const formatted = isFormatted(relay.message!)
    await take(api.invoke('hostChat', 'forwardSearch', { word, contenttype, formatted }), (found) => {
      relay.found = found ?? []
    })
  },

  isChosen: ({ visitorid }: ForwardTarget): boolean =>
    relay.chosen.some((one) => one.visitorid === visitorid),

  /** Chooses a visitor, as long as there is room, or takes the choice back. */
  turn(visitor: ForwardTarget): void {
    const others = relay.chosen.filter(({ visitorid }) => visitorid !== visitor.visitorid)
    if (others.length < relay.chosen.length) relay.chosen = others
    else if (others.length < MOST_RECEIVERS) relay.chosen = [...others, visitor]
  },

  async confirm(): Promise<void> {
    const { message, chosen, note } = relay
    if (!message || !chosen.length) return
    relay.open = false
    const content = forwardContent(message)
    if (!content) return showErrorTip(Main_MultiLang.getLngStr('string106'))
    const vids = chosen.map(({ visitorid }) => visitorid)
    const languages = languagesOf(message, chosen)
    const { code, failed = vids } = await api.invoke('hostChat', 'forwardMsg', {
      content,
      vids,
      note,
      languages,
    })
    if (code === 0) return
    showFailed(languages && whyNotSent(code, null))
    // It comes back for those whom it didn't reach, with what was typed, unless another message is being forwarded.
    if (relay.open || relay.message !== message) return
    relay.chosen = chosen.filter(({ visitorid }) => failed.includes(visitorid))
    relay.open = true
  },
})
