import { shallowReactive } from 'vue'
import { api } from '@/www/modules/common/requests/api'
import { openChat } from '../openChat'
import { addHead } from './earlier'
import { prependOlder } from './messages'
import { findEntry, isMessage, stream } from './stream'

/** Of a long conversation the newest messages are shown first; those before follow as the agent scrolls up. */
export const older = shallowReactive({ hasmore: false, loading: false })

/** Shows what stands above the first message, once that message is there. */
export function beginStream(hasmore = false): void {
  older.hasmore = hasmore
  older.loading = false
  if (!hasmore && openChat.current) addHead(openChat.current)
}

export async function loadOlder(): Promise<void> {
  const { current } = openChat
  const oldest = stream.value.find(isMessage)?.message
  if (!current || !oldest || !older.hasmore || older.loading) return
  const { visitorid, sessionid } = current
  older.loading = true
  const request = { visitorid, sessionid, seqid: oldest.seqid }
  const messages = await api.invoke('hostChat', 'loadEarlierMessages', request).catch(() => null)
  // Another conversation, or this one opened anew, has begun its own stream.
  if (stream.value.find(isMessage)?.message !== oldest) return
  older.loading = false
  if (!messages) return
  if (messages.length) prependOlder(messages)
  else beginStream()
}

/** Loads back until the message is there, as long as there is more to load. */
export async function loadBackTo(msgid: string): Promise<void> {
  let first
  while (!findEntry(msgid) && older.hasmore && first !== stream.value[0]) {
    first = stream.value[0]
    await loadOlder()
  }
}
