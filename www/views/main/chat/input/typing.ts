import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { openChat } from '../openChat'

const PAUSE = 4_000

/** Lets the visitor know that an answer is being written, unless the agent wants that hidden. */
export function tellTyping(content: string): void {
  const { current } = openChat
  if (!current || !content || !Number(JSConfig.UserSetting?.displayInputState)) return
  const now = Date.now()
  if (current.lastinputting && now - current.lastinputting < PAUSE) return
  current.lastinputting = now
  api.send('hostChat', 'inputting', { visitorid: current.visitorid, content })
}

export const tellTypingEnded = (): void => api.send('hostChat', 'changeInputState', 0)
