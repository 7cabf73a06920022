/*
 * Sends the new text of a message and puts the edited message into the stream once it comes back;
 * the bubble isn't touched before that.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { Message } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'
import { openChat } from '../openChat'
import { findEntry, replaceMessage } from '../stream/stream'

/**
 * Does nothing while no conversation is open. The request names the callback that receives the
 * result.
 */
export function sendEditText(msgid: string, content: string): void {
  const visitorid = openChat.current?.visitorid
  if (visitorid) api.send('hostChat', 'editMsg', 'JSChat.editMsgCompleted', { visitorid, msgid, content })
}

export function editMsgCompleted({ code, msg }: CodeAndFields<{ msg: Message }>): void {
  // The message is used only when the code is 0.
  if (code === 0) onEditMsg(msg)
  else showErrorTip(Main_MultiLang.getLngStr('editmsg_fail'))
}

/** The new text shows in the bubble, and wherever the message is quoted. */
export function onEditMsg(message: Message): void {
  const entry = findEntry(message.msgid)
  if (entry?.kind === 'right') replaceMessage(entry, message)
}
