/*
 * Connects the shared quick reply panel to the open conversation: it searches through the host,
 * quotes into the text box and sends to the current target. Loading the agent's own replies also
 * fills the set of hot keys. A pressed hot key is sent to the host, and the reply that comes back
 * is quoted.
 */
import type { FastReply, FastReplyPage } from '@/contract/quickReplies'
import { urlDecode } from '@/contract/text/urlEncoding'
import { api } from '@/www/common/requests/api'
import { isText, quickReplyPanel } from '@/www/shared/quickReplies/quickReplyPanel'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'
import { fastreplyCanSend, fastreplySend, replyTarget } from '../sending/quickReplies'

/** The quick replies beside the conversation. */
export const quickReply = quickReplyPanel({
  search: (word) => api.invoke('hostChat', 'fastreplySearch', word),
  find: (id) => api.invoke('hostChat', 'getFastreply', id),
  canSend: fastreplyCanSend,
  // The target is fixed when the sender is made, so a reply sent later still goes there. Without a
  // target there is no sender.
  sender() {
    const target = replyTarget()
    return target && ((reply) => fastreplySend(reply, target))
  },
  box: inputSection,
})

export const { fastreplyActions, fastreplyDbClick } = quickReply

let replyKeys: ReadonlySet<string> = new Set()

/** Whether one of the agent's own texts has that hot key. */
export const isReplyKey = (shortcut: string): boolean => replyKeys.has(shortcut)

/** In whose answer the hot key was pressed. */
let hotKeyFor = ''

export function hotKey_searchFastreply(shortcut: string): void {
  hotKeyFor = openChat.selected
  api.send('hostChat', 'findFastreplyByHotkeys', 'JSChat.findFastreplyByHotkeysSuccess', shortcut)
}

/**
 * The answer names no visitor, so it is dropped when another conversation has been selected since
 * the key was pressed.
 */
export function findFastreplyByHotkeysSuccess(reply: FastReply | null | undefined): void {
  if (reply && isText(reply) && hotKeyFor === openChat.selected)
    quickReply.quote({ ...reply, content: urlDecode(reply.content) })
}

export function loadSelfFastreplyCompleted(page: FastReplyPage & { success: boolean }): void {
  if (!page.success) return
  // Replies that aren't texts or have no hot key yield an empty array, which flatMap drops. A
  // failed answer has returned before, so the earlier keys stay.
  replyKeys = new Set(page.replys.flatMap((reply) => (isText(reply) && reply.hotkeys) || []))
  quickReply.setPage(page)
}
