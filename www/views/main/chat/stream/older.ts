import { shallowReactive } from 'vue'
import { api } from '@/www/common/requests/api'
import { openChat, type OpenSession } from '../openChat'
import { addHead } from './earlier'
import { prependOlder } from './messages'
import { findEntry, isMessage, stream, type MessageEntry } from './stream'

/** Of a long conversation the newest messages are shown first; those before follow as the agent scrolls up. */
export const older = shallowReactive({ hasmore: false, loading: false })

/** The conversation of the first messages shown. The visitor may have begun another one since. */
let first: OpenSession | null = null

/** Begins with the open conversation. What stands above its first message shows once that message is there. */
export function beginStream(hasmore = false): void {
  first = openChat.current
  older.loading = false
  older.hasmore = hasmore
  if (!hasmore) endAtHead()
}

function endAtHead(): void {
  older.hasmore = false
  if (first) addHead(first)
}

/** A message that never went out can stand above all that the service has. */
const oldestStored = () =>
  stream.value.find((entry) => isMessage(entry) && entry.message.seqid) as MessageEntry | undefined

export async function loadOlder(): Promise<void> {
  const oldest = oldestStored()
  if (!first || !oldest || !older.hasmore || older.loading) return
  const { visitorid, sessionid } = first
  older.loading = true
  const request = { visitorid, sessionid, seqid: oldest.message.seqid }
  const messages = await api.invoke('hostChat', 'loadEarlierMessages', request).catch(() => null)
  // Another conversation, or this one opened anew, has begun its own stream.
  if (oldestStored() !== oldest) return
  older.loading = false
  if (!messages) return
  if (messages.length) prependOlder(messages)
  else endAtHead()
}

/** Loads back until the message is there, as long as there is more to load. */
export async function loadBackTo(msgid: string): Promise<void> {
  let top
  while (!findEntry(msgid) && older.hasmore && top !== stream.value[0]) {
    top = stream.value[0]
    await loadOlder()
  }
}
