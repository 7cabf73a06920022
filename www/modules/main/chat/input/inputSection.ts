import { shallowReactive } from 'vue'
import { findItem, type EditReply } from '../list/items'
import { openChat } from '../openChat'

export interface TransSettings {
  srclang: string
  tgtlang: string
  sendtr: number
  recvtr: number
}

export interface PastedBytes {
  bytes: Uint8Array<ArrayBuffer>
  name: string
  size: number
}

export type ReplyTab = 'normal' | 'inside' | 'anonym'

/** The reply area below the stream. What was typed belongs to the visitor's item in the list. */
export const inputSection = shallowReactive({
  text: '',
  tab: 'normal' as ReplyTab,

  init(): void {
    inputSection.text = findItem(openChat.selected)?.entered ?? ''
    inputSection.reset()
  },

  reset(): void {},

  getValue: (): string => inputSection.text,

  setValue(text: string): void {
    inputSection.text = text
    const item = findItem(openChat.selected)
    if (item) item.entered = text
  },

  appendValue: (text: string): void => inputSection.setValue(inputSection.text + text),
  empty: (): void => inputSection.setValue(''),
  focus(): void {},
  switchNormal: (): void => void (inputSection.tab = 'normal'),

  clearEntered(): void {
    const item = findItem(openChat.selected)
    if (item) item.entered = ''
  },

  getEditReply: (): EditReply | undefined => findItem(openChat.selected)?.editreply,

  setEditReply(banner: EditReply): void {
    const item = findItem(openChat.selected)
    if (item) item.editreply = banner
  },

  clearEditReply(): void {
    const item = findItem(openChat.selected)
    if (item) item.editreply = undefined
  },

  getPastedFiles: (): Promise<PastedBytes[]> => Promise.resolve([]),
  clearPastedFiles(): void {},
  pasteScreencut(_picture: string): void {},

  getTransSettings: (): TransSettings => ({ srclang: 'en', tgtlang: 'cn', sendtr: 0, recvtr: 0 }),
})
