import { msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { LongWork } from '@/cloud/ground/longWork'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { LiveSession } from '../liveSessions'
import { hasTakenLeave } from './unanswered'

/**
 * Marks the conversations whose visitor has waited too long for the serving agent's answer, as long as the company wants
 * that. Nobody can answer who is blocked.
 */
export function* remindOverdue(office: Office): LongWork {
  const { store, clock, chat } = office
  const { enable, time } = readSetting(store, 'chattimeoutrmd')
  const mark = (session: LiveSession, waitreply: 0 | 1) =>
    store.write(() => {
      chat.live.changeSession(session, { waitreply })
      pushReminder(office, session)
    })
  const limit = clock.now().getTime() - time * 1000
  for (const session of chat.live.each()) {
    const { status, currentoperatortype, waitsince, waitreply, isblack } = session
    if (!enable || isblack) {
      if (!waitreply) continue
      mark(session, 0)
      yield
      continue
    }
    if (status !== visitorStatus.chat || currentoperatortype !== 0) continue
    if (waitreply || !waitsince || waitsince > limit || isThankful(office, session)) continue
    mark(session, 1)
    yield
  }
}

/** By how many words the visitor had their last one. */
const lastWords = new WeakMap<LiveSession, number>()

/** An answer to thanks is welcome, and counts as one, but nobody waits for it. */
function isThankful(office: Office, session: LiveSession): boolean {
  const { vcount } = session
  if (lastWords.get(session) === vcount) return true
  if (!hasTakenLeave(office, session)) return false
  lastWords.set(session, vcount)
  return true
}

/** Shows or takes away the mark of an overdue answer. */
export function pushReminder({ clock, chat }: Office, session: LiveSession): void {
  const { visitorid, waitreply } = session
  const content = JSON.stringify({ visitorid, waitreply: waitreply ? 1 : 0 })
  chat.sync.push(session, 'JSChat.onTimeOutRemind', passing(clock, visitorid, 'timeoutremind', content))
}

/** A message that only passes by: it is never stored. */
export const passing = (
  clock: Office['clock'],
  visitorid: string,
  type: 'timeoutremind' | 'visitorinputting',
  content: string,
): Message => ({
  msgid: '',
  clientmsgid: '',
  seqid: 0,
  msgtype: msgType[type],
  contenttype: 0,
  content,
  createtime: clock.now().getTime(),
  visitorid,
  sender: '',
  receiver: '',
  state: 1,
})
