import type { Message } from '@/contract/message'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { Office } from '../../office'

interface Answered {
  robotid: number
  /** The visitor's message; none for what is said by itself. */
  questionid?: number
  answers: readonly Message[]
}

/** Keeps what an AI employee was asked and said for the analyses. Call it within the change that makes it happen. */
export function recordAnswers(
  { store, clock }: Pick<Office, 'store' | 'clock'>,
  { sessionid, visitorid, accessway, appid }: LiveSession,
  { robotid, questionid = 0, answers }: Answered,
): void {
  const time = clock.now().getTime()
  if (questionid) {
    store
      .statement('INSERT OR IGNORE INTO robot_talks VALUES (?, ?, ?, ?, ?, ?, 0)')
      .run(sessionid, visitorid, robotid, accessway, appid, time)
    store
      .statement('INSERT OR IGNORE INTO robot_questions VALUES (?, ?, ?, ?)')
      .run(questionid, sessionid, robotid, time)
  }
  for (const { seqid } of answers)
    store.statement('INSERT INTO robot_answers VALUES (?, ?, ?, ?)').run(seqid, questionid, robotid, time)
}

/** An AI employee calls for a person, who may still have to be waited for. */
export const recordHandover = ({ store }: Pick<Office, 'store'>, sessionid: string): void =>
  void store.statement('UPDATE robot_talks SET transferred = 1 WHERE sessionid = ?').run(sessionid)

/** An agent takes a conversation over without being called. */
export function hearTransfer(office: Office, { sessionid, from, to }: ChatEvents['transferred']): void {
  if (from.type === 1 && to.type === 0) recordHandover(office, sessionid)
}
