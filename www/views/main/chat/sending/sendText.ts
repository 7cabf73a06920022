/*
 * Sends what the agent has typed or pasted. sendText checks the target, the right to write and the
 * hours, starts the pasted files off and passes the text to sendWritten, which edits a stored
 * message or sends a new one. A reworded text keeps its former markup where it can; otherwise the
 * agent is asked first. The target is read once and handed on, so later steps don't follow a
 * change of conversation.
 */
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { listedMarkup, plainAsMarkup } from '@/contract/plainAsMarkup'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { countTxtLength } from '@/www/common/util/text'
import { readMessage } from '@/www/shared/messages/readMessage'
import { askToLose, showErrorTip, showFailed } from '@/www/shared/prompts'
import { draftOf } from '../input/drafts'
import { inputSection } from '../input/inputSection'
import { strip } from '../input/pastedFiles'
import { wantsScreencut } from '../input/tools'
import { wasTranslated } from '../input/translating'
import { withLanguage } from '../input/transSettings'
import { hoursClosed } from '../input/answeringTime'
import { isOpen } from '../openChat'
import { findEntry } from '../stream/stream'
import { sendEditText } from './editing'
import { reworded } from './rewording'
import { isUnsent, sendMessage, withdraw } from './send'
import { canSend, currentTarget, type Target } from './target'

const LONGEST = 1_000

/** Sends the pasted files and what the text box holds. */
export function sendText(): void {
  const target = currentTarget()
  if (!target || !canSend()) return
  const closed = hoursClosed()
  if (closed) return showErrorTip(Chat_MultiLang.getLngStr('send_late', closed))
  // Not awaited: the files leave even when the text box is empty or its text is too long.
  void sendPastedFile(target)
  const text = inputSection.getValue()
  if (!text.trim()) return
  if (countTxtLength(text) > LONGEST) return showErrorTip(Main_MultiLang.getLngStr('input_tip4'))
  const former = formerOf(target)
  const content = former ? reworded(former, text) : plainAsMarkup(text)
  // Undefined means that the new wording can't carry the old looks, such as a link whose word is
  // gone.
  if (content !== undefined) return sendWritten(target, text, content)
  const { getLngStr } = Main_MultiLang
  const send = () => {
    // The answer may come after the agent has moved on, so nothing is sent if another conversation
    // is open or the text has changed.
    if (isOpen(target.visitorid) && inputSection.getValue() === text)
      sendWritten(target, text, plainAsMarkup(text))
  }
  askToLose(Chat_MultiLang.getLngStr('loses_looks'), send, {
    confirm: getLngStr('string20'),
    cancel: getLngStr('cancel'),
  })
}

/** The message that is worded anew. */
function formerOf({ visitorid }: Target): Message | undefined {
  const { banner } = draftOf(visitorid)
  return banner?.act === 'edit' ? findEntry(banner.msgid)?.message : undefined
}

function sendWritten(target: Target, text: string, content: string): void {
  const extra = withLanguage(target.extra)
  if (wasTranslated(target.visitorid, text)) extra.to_lang = undefined
  // Both are read before takeUp, since formerOf finds the message through the banner of the draft.
  const { banner, before } = draftOf(target.visitorid)
  const unsent = formerOf(target)
  inputSection.takeUp()
  if (unsent && isUnsent(unsent)) {
    // The later spreads win: the new extra overrides the old one, and edit_msgid is cleared
    // because the text now goes out as a new message.
    withdraw(unsent)
    // It still answers what the first wording answered.
    Object.assign(extra, { ...readMessage(unsent).extra, ...extra, edit_msgid: undefined })
  } else if (banner && extra.replytype === 0 && extra.edit_msgid)
    return sendEditText({ visitorid: target.visitorid, text, content, banner, before })
  // An edit under the notes or anonymous tab has replytype 1 or 2 and so ends here, as a new
  // message.
  sendMessage(
    { ...target, extra },
    { contenttype: contentType.txt, content: { content }, lastmsg: listedMarkup(content) },
  )
}

/** The files leave once they are read, for the visitor who was open at the click. */
export async function sendPastedFile({ visitorid, extra }: Target): Promise<void> {
  const files = await strip.take()
  if (files.length) api.send('hostChat', 'sendPastedFile', { files, visitorid, extra: JSON.stringify(extra) })
}

export function onScreencutSuccess(picture: string): void {
  if (!wantsScreencut()) return
  inputSection.focus()
  inputSection.pasteScreencut(picture)
}

export const onScreencutFailed = showFailed
