import { shallowReactive } from 'vue'
import type { ReplyTab } from '@/www/shared/replyBox/replyBox'
import { isOpen, openChat } from '../openChat'
import { draftOf, type Draft, type EditReply } from './drafts'
import { addScreencut, clearPastedFiles, pastedFiles, strip } from './pastedFiles'
import { focusBox, isBoxShown, writeInBox } from './textBox'
import { getTransSettings } from './transSettings'
import { tellTyping } from './typing'
import { refusal, replyTabs } from './writing'

/** What was begun for the visitor who is open now, from the click on. */
const draft = () => draftOf(openChat.current?.visitorid ?? '')

/** The reply area below the stream. All that is begun in it belongs to the open visitor. */
export const inputSection = shallowReactive({
  /** What the text box holds, half-written characters of an input method included. */
  text: '',
  /** Counts the conversations opened: each begins with a text box that knows nothing of the one before. */
  openings: 0,

  get tab(): ReplyTab {
    return draft().tab
  },
  set tab(tab) {
    Object.assign(draft(), { tab, sessionid: openChat.current?.sessionid })
  },

  /** The message that the open conversation's next text answers or replaces. */
  get banner(): EditReply | undefined {
    return draft().banner
  },

  /** A conversation was opened. */
  init(): void {
    inputSection.openings++
    const isBegun = draft().text || pastedFiles.value.length
    // Who ended the last conversation with a note would answer the next one with notes.
    if (!isBegun && draft().sessionid !== openChat.current?.sessionid) inputSection.switchNormal()
    inputSection.reset()
    inputSection.onEntering(draft().text)
  },

  /** The workbench is on the screen again. The agent may have gone on with the draft in a work order. */
  resume(): void {
    const { text } = draft()
    if (text === inputSection.text) return focusBox()
    inputSection.openings++
    inputSection.text = text
  },

  /** The open conversation's record has changed. */
  reset(): void {
    if (!replyTabs.value.includes(inputSection.tab)) inputSection.switchNormal()
  },

  /** The text box holds another text. Half-written characters of an input method are no text yet. */
  onEntering(text: string, composing = false): void {
    inputSection.text = text
    if (composing) return
    draft().text = text
    if (inputSection.tab === 'normal' && !refusal.value) tellTyping(text)
  },

  isShown: isBoxShown,
  getValue: (): string => inputSection.text,

  setValue(text: string): void {
    if (!writeInBox(text, { all: true })) inputSection.onEntering(text)
  },

  /** Inserts at the caret. */
  appendValue(text: string): void {
    if (!writeInBox(text, { all: false })) inputSection.onEntering(inputSection.text + text)
  },

  /** The text of a message stands in the box to be written anew; one that went out is replaced, as the banner says. */
  reedit(content: string, banner?: EditReply, kind: ReplyTab = 'normal'): void {
    const { text, tab, banner: other, before = { text, tab, banner: other } } = draft()
    Object.assign(draft(), { before, banner })
    inputSection.tab = kind
    inputSection.reset()
    inputSection.setValue(content)
  },

  /** A text that wasn't taken stands in the box again, unless the agent has begun something else for the visitor. */
  giveBack(visitorid: string, { text, banner, before }: Pick<Draft, 'text' | 'banner' | 'before'>): void {
    const begun = draftOf(visitorid)
    const left = { text: '', tab: 'normal', banner: undefined, ...before }
    if (begun.text !== left.text || begun.banner !== left.banner || begun.tab !== left.tab) return
    Object.assign(begun, { text, banner, before, tab: 'normal' })
    if (isOpen(visitorid)) inputSection.setValue(text)
  },

  empty: (): void => inputSection.setValue(''),
  focus: focusBox,
  switchNormal: (): void => void (inputSection.tab = 'normal'),

  getEditReply: (): EditReply | undefined => draft().banner,
  setEditReply(banner: EditReply | undefined): void {
    if (draft().banner?.act === 'edit') inputSection.takeUp()
    draft().banner = banner
  },
  clearEditReply(): void {
    if (draft().banner?.act === 'edit') inputSection.takeUp()
    else draft().banner = undefined
  },

  /** The agent goes on with what stood in the box before. */
  takeUp(): void {
    const { tab, before = { text: '', tab, banner: undefined } } = draft()
    Object.assign(draft(), { ...before, before: undefined })
    inputSection.setValue(before.text)
  },

  getPastedFiles: strip.carried,
  clearPastedFiles,
  pasteScreencut: addScreencut,
  getTransSettings,
})
