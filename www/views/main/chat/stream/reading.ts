import { computed, shallowRef, watch } from 'vue'
import { api } from '@/www/common/requests/api'
import { refreshSessionAndUnreadCount } from '../list/counts'
import { findItem } from '../list/items'
import { countsForAgent } from '../list/viewer'
import { isOpen, openChat } from '../openChat'
import { scrolling } from './scrolling'
import { isMessage, stream, type StreamEntry } from './stream'

const isVisible = shallowRef(document.visibilityState === 'visible')
document.addEventListener('visibilitychange', () => {
  isVisible.value = document.visibilityState === 'visible'
})

/** Whether new messages of the open conversation appear before the agent's eyes. */
const isWatching = computed(
  () => isVisible.value && scrolling.isShown && scrolling.atBottom && !openChat.loading,
)

export const isWatched = (visitorid: string): boolean => isWatching.value && isOpen(visitorid)

/** The newest message that the agent has seen in the open conversation. */
const seen = shallowRef(0)
/** The newest one that the service knows as read: it takes that only from the agent who serves. */
let told = 0

/** Its number, where an entry is a message of the other side in the conversation of now. */
const numberOf = (entry: StreamEntry): number =>
  isMessage(entry) && entry.kind === 'left' && !entry.message.id ? entry.message.seqid : 0

/** How many came while the agent was reading further up. */
export const unseen = computed(() => {
  const entries = stream.value
  const from = entries.findLastIndex((entry) => {
    const number = numberOf(entry)
    return number > 0 && number <= seen.value
  })
  return entries.slice(from + 1).filter(numberOf).length
})

/** What stood on a visible screen is read: the service is told, and through it the visitor. */
export function tellRead(): void {
  const { current } = openChat
  if (!current || !isWatching.value) return
  const newest = stream.value.findLast(numberOf)
  const seqid = newest ? numberOf(newest) : 0
  const item = findItem(current.visitorid)
  const isKnown = seqid <= told && !item?.session.unread
  // Where the other side was silent for long, what is loaded above isn't new.
  const last = stream.value.findLast((entry) => isMessage(entry) && !entry.message.id && entry.message.seqid)
  seen.value = last && isMessage(last) ? last.message.seqid : 0
  if (isKnown || !countsForAgent(current)) return
  told = seqid
  if (item?.session.unread) item.session = { ...item.session, unread: 0 }
  api.send('hostChat', 'readMessages', { visitorid: current.visitorid, seqid })
  refreshSessionAndUnreadCount()
}

watch(
  () => openChat.current?.visitorid,
  () => (told = seen.value = 0),
  { flush: 'sync' },
)
watch(isWatching, tellRead, { flush: 'sync' })
