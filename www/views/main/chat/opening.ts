import { watch } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { OpenedConversation, Session } from '@/contract/session'
import { api } from '@/www/common/requests/api'
import { voicePlayer } from '@/www/shared/audio/voicePlayer'
import { maininit } from '../maininit'
import { batchSelect } from './dialogs/batchSelect'
import { draftOf } from './input/drafts'
import { inputSection } from './input/inputSection'
import { refreshSessionAndUnreadCount } from './list/counts'
import { dropItem, findItem } from './list/items'
import { foundItems, searchWord } from './list/search'
import { refreshSession, updateSessions } from './list/sessions'
import { isOpen, openChat, replaceCurrent } from './openChat'
import { loadPanels } from './panels/loading'
import { unconfirmed } from './sending/outbox'
import { isUnsent, sendUnconfirmed } from './sending/send'
import { showUpload, uploadsTo } from './sending/uploads'
import { appendMessages } from './stream/messages'
import { beginStream, loadBackTo } from './stream/older'
import { scrolling, scrollToBottom, scrollToMessage } from './stream/scrolling'
import { clearStream, isMessage, stream } from './stream/stream'
import { currentPage } from './stream/tracks'
import { clearVisitorInputting } from './stream/typing'
import { visitorTraffic } from './visitorTraffic'

// On another screen nothing could stop a voice.
watch(
  () => scrolling.isShown,
  (isShown) => void (isShown || voicePlayer.reset()),
)

/** Opens a conversation. In the one that is open already, the agent goes on writing. */
export function selectVisitor(visitorid: string): void {
  if (openChat.selected !== visitorid) onVisitorSelected(visitorid)
  else inputSection.focus()
}

/** Within this time the keys go on to the next conversation. */
const PASSING = 400
let stop: ReturnType<typeof setTimeout> | undefined

/** Opens a conversation by the keys that go through the list. One that is only passed by isn't loaded, and so not read. */
export function stepTo(visitorid: string): void {
  choose(visitorid)
  stop = setTimeout(load, PASSING)
}

export function onVisitorSelected(visitorid: string): void {
  choose(visitorid)
  load()
}

function choose(visitorid: string): void {
  clearTimeout(stop)
  Object.assign(openChat, { selected: visitorid, loading: true, isLost: false, unsent: '' })
  if (!isOpen(visitorid)) show(findItem(visitorid)?.session)
}

const load = (): void =>
  api.send('hostChat', 'loadConversation', 'JSChat.loadConversationCompleted', openChat.selected)

/** More of it can be read now. What is being written stays. */
export function openAgain(visitorid: string): void {
  if (openChat.selected === visitorid) onVisitorSelected(visitorid)
}

/** Header, text box and panels change with the click, so that nothing is written to the visitor before. */
function show(session: Session | undefined): void {
  openChat.current = session ? { ...session } : null
  emptyStream()
  inputSection.init()
  voicePlayer.reset()
  loadPanels()
}

const { authorize_error, session_not_exist } = enumErrorCode

/** An answer for a visitor who is no longer chosen changes nothing. */
export function loadConversationCompleted(opened: OpenedConversation): void {
  const { Session, Visitorid, Messages, hasmore, code } = opened
  if (Visitorid !== openChat.selected) return
  if (code === authorize_error || code === session_not_exist) return removeSessions([Visitorid])
  if (!Session) return selectNone()
  if (isOpen(Visitorid)) replaceCurrent(Session)
  else show(Session)
  inputSection.reset()
  initMessages(Messages, hasmore)
  scrollToBottom()
  refreshSession(Session)
  // From now on what it shows is read.
  openChat.loading = false
}

function emptyStream(): void {
  clearVisitorInputting()
  clearStream()
  scrolling.atBottom = true
  currentPage.value = undefined
}

/** What was refused stands where it was written, above all that came since. */
function withRefused(stored: readonly Message[], refused: readonly Message[]): Message[] {
  const all = [...stored]
  for (const message of refused) {
    const before = all.findLastIndex(({ createtime }) => createtime <= message.createtime)
    all.splice(before + 1, 0, message)
  }
  return all
}

export function initMessages(messages: OpenedConversation['Messages'], hasmore?: boolean): void {
  const { current } = openChat
  // What was pushed while these were on their way came after them.
  const stored = messages.at(-1)?.seqid ?? 0
  const since = stream.value.flatMap((entry) =>
    isMessage(entry) && entry.message.seqid > stored ? entry.message : [],
  )
  emptyStream()
  if (!current) return
  const known = [...messages, ...since]
  const arrived = new Set(known.map(({ clientmsgid }) => clientmsgid))
  const isNew = ({ clientmsgid }: Message) => !arrived.has(clientmsgid)
  const files = uploadsTo(current.visitorid).filter(({ placeholder }) => isNew(placeholder))
  const failed = files.flatMap(({ placeholder, upload }) => (upload.state === 'failed' ? placeholder : []))
  const isRefused = (message: Message) => isUnsent(message) || failed.includes(message)
  const own = [...unconfirmed(current).filter(isNew), ...files.map(({ placeholder }) => placeholder)]
  own.sort((a, b) => a.createtime - b.createtime)
  appendMessages(withRefused(known, own.filter(isRefused)))
  appendMessages(own.filter((message) => !isRefused(message)))
  files.forEach(showUpload)
  beginStream(hasmore)
}

export function selectNone(): void {
  clearTimeout(stop)
  Object.assign(openChat, { selected: '', current: null, loading: false, isLost: false, unsent: '' })
  emptyStream()
  voicePlayer.reset()
  api.send('hostChat', 'clearSelected')
}

export function removeSessions(visitorids: readonly string[]): void {
  visitorTraffic()?.dropSessions(visitorids)
  batchSelect.drop(visitorids)
  for (const visitorid of visitorids) {
    // An open one may stand in no list, as after its end.
    if (openChat.selected === visitorid) {
      selectNone()
      Object.assign(openChat, { isLost: true, unsent: draftOf(visitorid).text.trim() })
    }
    if (findItem(visitorid)) dropItem(visitorid)
  }
  refreshSessionAndUnreadCount()
}

/**
 * Takes the agent's own conversations: at the start, and whenever the window missed more than could be caught up. The open
 * one is then loaded again, with the messages that came meanwhile.
 */
export function initCacheSessions(sessions: readonly Session[]): void {
  updateSessions(sessions)
  sendUnconfirmed()
  if (openChat.selected) onVisitorSelected(openChat.selected)
}

/** Opens a visitor of the active list, which shows the visitor from then on; false for any other. */
function selectListed(visitorid: string): boolean {
  const item = findItem(visitorid)
  if (!item) return false
  if (!foundItems().includes(item)) searchWord.value = ''
  selectVisitor(visitorid)
  return true
}

/** Brings the workbench to the front with a visitor of the active list. */
export function goToVisitorChat(visitorid: string): void {
  if (selectListed(visitorid)) void maininit.open('chat')
}

const WAIT = 500

export function goToVisitorChatWithMessage(visitorid: string, msgid: string): void {
  if (!selectListed(visitorid)) return
  setTimeout(async () => {
    if (isOpen(visitorid)) await loadBackTo(msgid)
    if (isOpen(visitorid)) scrollToMessage(msgid)
  }, WAIT)
}
