import type { SyncPayload } from '@/contract/session'
import { conversationsWentOn } from '@/www/shared/customers/changes'
import { remind } from './list/reminder'
import { setStates, updateSessions } from './list/sessions'
import { replaceCurrent } from './openChat'
import { updateMessages } from './stream/messages'
import { tellRead } from './stream/reading'
import { visitorTraffic } from './visitorTraffic'

/** Takes everything that changed since the last push. */
export function syncData(changes: SyncPayload): void {
  const { Sessions, States, CurrentSession, Messages, NewChat = 0, NewWait = 0 } = changes
  if (CurrentSession) replaceCurrent(CurrentSession)
  if (Messages?.length) updateMessages(Messages)
  // Told before the counts are asked for, so that what is seen at once never shows as unread.
  tellRead()
  if (Sessions?.length) {
    updateSessions(Sessions)
    visitorTraffic()?.syncSession(Sessions)
  }
  if (States?.length) setStates(States)
  conversationsWentOn([...(Sessions ?? []), ...(States ?? [])].map(({ visitorid }) => visitorid))
  tellRead()
  const newMessages = (States ?? []).reduce((sum, { newmsg = 0 }) => sum + newmsg, 0)
  remind(newMessages, NewChat, NewWait)
}
