import type { MessageSettings } from '@/contract/automations'
import { pressed } from '../flows/feedbacks'
import type { Office } from '../office'
import { automationsInUse } from './inUse'

/** Visitors who left stay in the lists for a day, too. */
const ANSWERED_WITHIN = 24 * 3_600_000

/** Buttons of a message wait for the visitor, also after a restart of the service. */
export function awaitAnswer({ store, clock }: Office, visitorid: string, flowid: number, node: string): void {
  store
    .statement(
      'INSERT OR REPLACE INTO automation_questions (visitorid, flowid, node, until) VALUES (?, ?, ?, ?)',
    )
    .run(visitorid, flowid, node, clock.now().getTime() + ANSWERED_WITHIN)
}

/** Where an answer leads. */
export interface Answered {
  flowid: number
  target?: string | null
}

/**
 * Takes what a visitor writes as the answer to a message with buttons: to the one that has such a button, otherwise to
 * the newest that goes on by any answer. All others wait on.
 */
export function takeAnswer(office: Office, visitorid: string, text: string): Answered | undefined {
  const { store, clock } = office
  const waiting = store
    .statement(
      'SELECT id, flowid, node FROM automation_questions WHERE visitorid = ? AND until > ? ORDER BY id DESC',
    )
    .all(visitorid, clock.now().getTime()) as { id: number; flowid: number; node: string }[]
  if (!waiting.length) return undefined
  const inUse = automationsInUse(office)
  let plain: (Answered & { id: number }) | undefined
  for (const { id, flowid, node } of waiting) {
    const asked = inUse.get(flowid)?.nodes.get(node)
    if (!asked) continue
    const button = pressed((asked.data as MessageSettings).feedbacks ?? [], text)
    if (button) return take(office, { id, flowid, target: button.target })
    if (asked.target) plain ??= { id, flowid, target: asked.target }
  }
  return plain && take(office, plain)
}

function take({ store }: Office, { id, ...answered }: Answered & { id: number }): Answered {
  store.statement('DELETE FROM automation_questions WHERE id = ?').run(id)
  return answered
}

/** What was asked in a conversation is over with it. */
export const dropQuestions = ({ store }: Office, visitorid: string): void =>
  void store.statement('DELETE FROM automation_questions WHERE visitorid = ?').run(visitorid)

export const forgetQuestions = ({ store, clock }: Office): void =>
  void store.statement('DELETE FROM automation_questions WHERE until <= ?').run(clock.now().getTime())
