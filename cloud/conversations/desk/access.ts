import { ServiceError } from '@/contract/serviceError'
import { isVisible } from '@/contract/sessionFilter'
import type { Desk } from '../../office'
import type { LiveSession } from '../chat/liveSessions'

/** The visitor's conversation, if the agent may see it. */
export function sessionFor({ chat, agent }: Desk, visitorid: string): LiveSession {
  const session = chat.live.get(visitorid)
  const viewer = chat.sync.watcher(agent.id)
  if (!session || !viewer) throw new ServiceError('session_not_exist')
  if (!isVisible(session, viewer)) throw new ServiceError('authorize_error')
  return session
}

/** Refuses what the agent has no right for. */
export function demand(isAllowed: boolean): asserts isAllowed {
  if (!isAllowed) throw new ServiceError('authorize_error')
}

/** Does for each what can be done. Where something could not, the first reason is the answer, with all that `failed`. */
export function forEach<T>(items: readonly T[], action: (item: T) => void): void {
  let reason: ServiceError | undefined
  const failed: T[] = []
  for (const item of items) {
    try {
      action(item)
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      reason ??= error
      failed.push(item)
    }
  }
  if (reason) throw new ServiceError(reason.code, { ...reason.details, failed })
}
