import { shallowReactive } from 'vue'
import type { ReplyTab } from '@/www/shared/replyBox/replyBox'
import { findItem, type EditReply } from '../list/items'
import { openChat } from '../openChat'
import { addScreencut, clearPastedFiles, getPastedFiles } from './pastedFiles'
import { focusBox, writeInBox } from './textBox'
import { getTransSettings } from './transSettings'
import { tellTyping } from './typing'
import { refusal, takesAnonym } from './writing'

/** The open visitor's item in the list. It keeps what was typed, also while another one is being opened. */
const ownItem = () => findItem(openChat.current?.visitorid ?? '')

/** The reply area below the stream. What was typed belongs to the visitor's item in the list. */
export const inputSection = shallowReactive({
  text: '',
  tab: 'normal' as ReplyTab,
  /** The message that the open conversation's next text answers or replaces. */
  banner: undefined as EditReply | undefined,
  /** Counts the conversations opened: each begins with a text box that knows nothing of the one before. */
  openings: 0,

  /** A conversation was opened. */
  init(): void {
    clearPastedFiles()
    inputSection.openings++
    inputSection.reset()
    inputSection.banner = ownItem()?.editreply
    inputSection.onEntering(ownItem()?.entered ?? '')
  },

  /** The open conversation's record has changed. */
  reset(): void {
    if (inputSection.tab === 'anonym' && !takesAnonym.value) inputSection.switchNormal()
  },

  /** The text box holds another text. Half-written characters of an input method are no text yet. */
  onEntering(text: string, composing = false): void {
    inputSection.text = text
    if (composing) return
    const item = ownItem()
    if (item) item.entered = text
    if (inputSection.tab === 'normal' && !refusal.value) tellTyping(text)
  },

  getValue: (): string => inputSection.text,

  setValue(text: string): void {
    if (!writeInBox(text, { all: true })) inputSection.onEntering(text)
  },

  /** Inserts at the caret. */
  appendValue(text: string): void {
    if (!writeInBox(text, { all: false })) inputSection.onEntering(inputSection.text + text)
  },

  empty: (): void => inputSection.setValue(''),
  focus: focusBox,
  switchNormal: (): void => void (inputSection.tab = 'normal'),

  clearEntered(): void {
    const item = ownItem()
    if (item) item.entered = ''
  },

  getEditReply: (): EditReply | undefined => inputSection.banner,

  setEditReply(banner: EditReply | undefined): void {
    inputSection.banner = banner
    const item = ownItem()
    if (item) item.editreply = banner
  },

  clearEditReply: (): void => inputSection.setEditReply(undefined),

  getPastedFiles,
  clearPastedFiles,
  pasteScreencut: addScreencut,
  getTransSettings,
})
