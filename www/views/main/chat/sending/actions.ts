import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { getOperatorName } from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import { showConfirm, showErrorTip } from '@/www/shared/prompts'
import { createWorkOrder as workOrder } from '../dialogs/createWorkOrder'
import { sessionSummary } from '../dialogs/sessionSummary'
import { transfer } from '../dialogs/transfer'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'

const openVisitor = () => openChat.current?.visitorid

// The agent goes on writing: the buttons of these actions leave, and dialogs give the focus back to where it was.

export function acceptChat(visitorid = openVisitor()): void {
  if (!visitorid) return
  inputSection.focus()
  api.send('hostChat', 'acceptChat', visitorid)
}

export const onChatTaken = (operatorid: number): void =>
  showErrorTip(Chat_MultiLang.getLngStr('taken', getOperatorName(operatorid)))

/** Asks first. The visitor is the one at the click, whoever is open when the agent confirms. */
export function closeChat(): void {
  const visitorid = openVisitor()
  if (!visitorid) return
  inputSection.focus()
  const { getLngStr } = Main_MultiLang
  showConfirm(getLngStr('string13'), getLngStr('string78'), () => endChat(visitorid))
}

export function endChat(visitorid = openVisitor()): void {
  if (visitorid) api.send('hostChat', 'closeChat', visitorid)
}

export function inviteChat(): void {
  const visitorid = openVisitor()
  if (!visitorid) return
  inputSection.focus()
  if (checkPermissions('k1')) api.send('hostChat', 'inviteChat', visitorid)
  else showErrorTip(Chat_MultiLang.getLngStr('chat_56'))
}

export function transferChat(): void {
  const visitorid = openVisitor()
  if (!visitorid) return
  inputSection.focus()
  transfer.single({ visitorid })
}

export function chatSummary(): void {
  if (!openChat.current) return
  inputSection.focus()
  sessionSummary.show()
}

export function createWorkOrder(): void {
  if (!openChat.current) return
  inputSection.focus()
  workOrder.show()
}

/** Pins or unpins the open conversation; the answer arrives at `setChatTopSuccess`. */
export function setChatTop(): void {
  const visitorid = openVisitor()
  if (visitorid) api.send('hostChat', 'setTop', 'JSChat.setChatTopSuccess', visitorid)
}
