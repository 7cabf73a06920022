import type { CodeAndFields } from '@/contract/answers'
import { EDIT_MINUTES } from '@/contract/channelRules'
import { enumErrorCode } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'
import type { Draft, EditReply } from '../input/drafts'
import { inputSection } from '../input/inputSection'
import { findEntry, replaceMessage } from '../stream/stream'

interface Edit extends Pick<Draft, 'text' | 'before'> {
  visitorid: string
  /** The text as markup. */
  content: string
  banner: EditReply
}

/** Those that aren't answered yet, the oldest first. */
const underway: Edit[] = []

export function sendEditText(edit: Edit): void {
  const { visitorid, content, banner } = edit
  underway.push(edit)
  const change = { visitorid, msgid: banner.msgid, content }
  api.send('hostChat', 'editMsg', 'JSChat.editMsgCompleted', change)
}

const { data_not_allow_edit, timeout_error, data_error } = enumErrorCode

/** The message is gone, or too old: no other wording can take its place either. */
const isClosed = (code: number) => code === data_not_allow_edit || code === timeout_error

const reasons = new Map<number, () => string>([
  [data_not_allow_edit, () => Main_MultiLang.getLngStr('string40')],
  [timeout_error, () => Chat_MultiLang.getLngStr('edit_late', EDIT_MINUTES)],
  [data_error, () => Main_MultiLang.getLngStr('sensitive_word_tip')],
])

/** What was typed comes back when it is refused, as a text of its own where it can replace none. */
export function editMsgCompleted({ code, msg }: CodeAndFields<{ msg: Message }>): void {
  const place = code === 0 ? underway.findIndex(({ banner }) => banner.msgid === msg.msgid) : 0
  const [edit] = place < 0 ? [] : underway.splice(place, 1)
  if (code === 0) return onEditMsg(msg)
  showErrorTip(`${Main_MultiLang.getLngStr('editmsg_fail')} ${reasons.get(code)?.() ?? ''}`.trim())
  if (edit) inputSection.giveBack(edit.visitorid, isClosed(code) ? { ...edit, banner: undefined } : edit)
}

/** The new text shows in the bubble, and wherever the message is quoted. */
export function onEditMsg(message: Message): void {
  const entry = findEntry(message.msgid)
  if (entry?.kind === 'right') replaceMessage(entry, message)
}
