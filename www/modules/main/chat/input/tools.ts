import { api } from '@/www/modules/common/api'
import { showFailed } from '../../prompts'
import { settledChat } from '../openChat'
import { canSend, currentTarget } from '../sending/target'

/** The host lets the agent pick files and sends them to the visitor who is open now. */
function pickFor(operation: 'sendPhoto' | 'sendFile'): void {
  const target = currentTarget()
  if (!target || !canSend()) return
  const { visitorid, extra } = target
  api.send('hostChat', operation, { visitorid, extra: JSON.stringify(extra) })
}

export const sendPhoto = (): void => pickFor('sendPhoto')
export const sendFile = (): void => pickFor('sendFile')

/** The picture arrives at `onScreencutSuccess` and waits with the pasted files. */
export const sendScreencut = (): void => api.send('hostChat', 'sendScreencut')

export async function inviteScore(): Promise<void> {
  const session = settledChat()
  if (!session) return
  const { code } = await api.invoke('hostChat', 'inviteScore', { visitorid: session.visitorid })
  if (code !== 0) showFailed()
}
