import type { Session, SyncPayload } from '@/contract/session'
import { remind } from './list/reminder'
import { setStates, updateSessions } from './list/sessions'
import { openChat, replaceCurrent } from './openChat'
import { updateMessages } from './stream/messages'

/** The list of website visitors follows, once its screen was opened in this window. */
function syncTraffic(sessions: Session[]): void {
  const screens = globalThis as { JSVisitorTraffic?: { syncSession?(sessions: Session[]): void } }
  screens.JSVisitorTraffic?.syncSession?.(sessions)
}

/** Takes everything that changed since the last push. */
export function syncData(changes: SyncPayload): void {
  const { Sessions, States, CurrentSession, Messages, NewChat = 0, NewWait = 0 } = changes
  if (Sessions?.length) {
    updateSessions(Sessions)
    syncTraffic(Sessions)
  }
  if (States?.length) setStates(States)
  if (openChat.current) {
    if (CurrentSession) replaceCurrent(CurrentSession)
    if (Messages?.length) updateMessages(Messages)
  }
  const newMessages = (States ?? []).reduce((sum, { newmsg = 0 }) => sum + newmsg, 0)
  remind(newMessages, NewChat, NewWait)
}
