import { enumErrorCode } from '@/contract/enums'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { showErrorTip, showFailed } from '@/www/shared/prompts'
import { isOpen, openChat } from '../openChat'
import { whyNotSent } from '../sending/failures'
import { canSend, currentTarget } from '../sending/target'
import { inputSection } from './inputSection'

/** The host lets the agent pick files and sends them to the visitor who is open now; the agent goes on writing. */
function pickFor(operation: 'sendPhoto' | 'sendFile'): void {
  const target = currentTarget()
  if (!target || !canSend()) return
  inputSection.focus()
  const { visitorid, extra } = target
  api.send('hostChat', operation, { visitorid, extra: JSON.stringify(extra) })
}

export const sendPhoto = (): void => pickFor('sendPhoto')
export const sendFile = (): void => pickFor('sendFile')

/** Whose answer the picture of the screen is for. */
let screencutFor = ''

/** The picture arrives at `onScreencutSuccess` and waits with the pasted files. */
export function sendScreencut(): void {
  screencutFor = openChat.selected
  inputSection.focus()
  api.send('hostChat', 'sendScreencut')
}

/** The agent may have gone on to another visitor while the picture was taken. */
export const wantsScreencut = (): boolean => !screencutFor || isOpen(screencutFor)

/** Visitors whose invitation is on its way: another click would send a second one. */
const beingInvited = new Set<string>()

export async function inviteScore(): Promise<void> {
  const session = openChat.current
  if (!session) return
  inputSection.focus()
  const { visitorid } = session
  if (beingInvited.has(visitorid)) return
  beingInvited.add(visitorid)
  const { code } = await api
    .invoke('hostChat', 'inviteScore', { visitorid })
    .finally(() => beingInvited.delete(visitorid))
  if (code === enumErrorCode.timeout_error || code === enumErrorCode.accessway_error)
    showErrorTip(whyNotSent(code, session))
  else if (code === enumErrorCode.limit_error) showErrorTip(Chat_MultiLang.getLngStr('is_rated'))
  else if (code !== 0) showFailed()
}
