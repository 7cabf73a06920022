import { shallowReactive } from 'vue'
import type { LeaveMessageEntry, LeaveSession, LeaveStatus, LeftConversation } from '@/contract/leaveMessages'
import { takesNotesOnly } from '@/contract/leaveRules'
import type { Session } from '@/contract/session'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { showDone, showFailed } from '@/www/shared/prompts'
import { setStatus } from './leaveList'

const newState = () => ({
  /** The item of the list that is open. */
  item: undefined as LeaveSession | undefined,
  /** The visit in which it was left; none until its record is there. */
  session: undefined as Session | undefined,
  /** None until the first answer. */
  entries: undefined as readonly LeaveMessageEntry[] | undefined,
  /** A change of the status is on its way. */
  disposing: false,
})

/** The left message that is open. */
export const conversation = shallowReactive(newState())

/** An answer that names no message is the newest one's. */
const isOpen = (sessionid: string | undefined) =>
  conversation.item !== undefined && (!sessionid || sessionid === conversation.item.sessionid)

export function openLeft(item: LeaveSession): void {
  const isSame = isOpen(item.sessionid)
  Object.assign(conversation, isSame ? { item } : { ...newState(), item })
  getLeaveMessage(item.sessionid)
  getCurrSesstion(item.sessionid)
}

export const closeLeft = (): void => void Object.assign(conversation, newState())

export const getLeaveMessage = (sessionid: string): void =>
  api.send('hostLeave', 'leaveGetLeaveMessage', { sessionid })

export function getLeaveMessageCallback(answer: LeftConversation | null): void {
  if (!answer) return conversation.entries ? undefined : showFailed()
  if (!isOpen(answer.sessionid)) return
  conversation.entries = answer.messages
  if (answer.item) conversation.item = answer.item
}

export const getCurrSesstion = (sessionid: string, answered = 'JSLeave.getCurrSesstionComplete'): void =>
  api.send('hostLeave', 'leaveGetSession', { sessionid }, answered)

export function getCurrSesstionComplete(session: Session | null): void {
  if (session && isOpen(session.sessionid)) conversation.session = session
}

const VISITORS = 1

/** Adds an answer, a note or a change of the status. What the visitor adds comes with the whole conversation. */
export function appendLeaveMessage(entry: LeaveMessageEntry): void {
  const { entries = [] } = conversation
  if (entry.msgtype === VISITORS || !isOpen(entry.sessionid)) return
  if (entry.id !== undefined && entries.some(({ id }) => id === entry.id)) return
  conversation.entries = [...entries, entry]
}

/** Shows the open message as what it has become. */
export function chatWinSet(changes: Pick<LeaveSession, 'status'> & Partial<LeaveSession>): void {
  if (conversation.item) conversation.item = { ...conversation.item, ...changes }
}

const answers = answersInTurn<LeaveMessageEntry | null>()
export const markSingleDisposeCallback = answers.arrive

/** Settles the open message or opens it again. */
export async function dispose(status: Exclude<LeaveStatus, 0>): Promise<void> {
  const { item } = conversation
  if (!item) return
  const { id, sessionid } = item
  conversation.disposing = true
  const line = await answers.after(() =>
    api.send('hostLeave', 'leaveUpdateLeaveMsg', { id, status, sessionid }),
  )
  conversation.disposing = false
  if (!line?.msgtype) return showFailed()
  showDone()
  setStatus(sessionid, status)
  appendLeaveMessage(line)
  if (isOpen(sessionid)) chatWinSet({ status })
}

/** Whom a reply to the open message can reach. */
export const replyTabs = ({ accessway }: Pick<LeaveSession, 'accessway'>) =>
  takesNotesOnly(accessway) ? (['inside'] as const) : (['normal', 'inside'] as const)
