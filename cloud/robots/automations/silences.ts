import { triggerType, type Trigger } from '@/contract/flows/automations'
import { msgType, visitorStatus } from '@/contract/enums'
import { backSince } from '@/cloud/company/agents/outage'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { spanSince } from '@/cloud/ground/clock'
import { isHeld } from '@/cloud/conversations/dialogueRules/ending'
import type { LongWork } from '@/cloud/ground/longWork'
import type { Office } from '../../office'
import { automationsInUse } from './inUse'
import { isNew, setOff } from './settingOff'

interface Silence {
  type: number
  since: number
  /** Another one for each silence of the conversation. */
  number: number
}

/** What agents have said about something older than the conversation, as from a work order: it ended no silence. */
const BESIDE = `SELECT count(*) FROM messages m WHERE sessionid = ? AND msgtype = ${msgType.operatormsg} AND about < (
  SELECT min(createtime) FROM messages WHERE sessionid = m.sessionid AND msgtype = ${msgType.visitormsg}
)`

/** Up to which silence each trigger has done what it does. Most rounds find nothing else, and ask the database nothing. */
const done = new WeakMap<LiveSession, WeakMap<Trigger, number>>()

const waitingIn = (office: Office) =>
  [...automationsInUse(office)].filter(([, { triggers }]) => triggers.some(({ timeout }) => timeout))

/**
 * Looks who has said nothing for too long. A silence counts once, until that side has written again, and not while the lines of
 * all agents are broken: nobody could speak.
 */
export function* followSilence(office: Office): LongWork {
  let waiting = waitingIn(office)
  if (!waiting.length) return
  const back = backSince(office)
  for (const session of office.chat.live.each()) {
    const silence = silenceIn(session)
    if (!silence) continue
    const { type, since, number } = silence
    const seconds = spanSince(office.clock, Math.max(since, back)) / 1_000
    const before = done.get(session)
    const isOver = (trigger: Trigger) => trigger.type === type && seconds >= (trigger.timeout ?? Infinity)
    const isDue = (trigger: Trigger) => isOver(trigger) && before?.get(trigger) !== number
    const due = waiting.filter(([, { triggers }]) => triggers.some(isDue))
    if (!due.length || isHeld(office, session)) continue

    const about = session.sessionid
    const beside = type === triggerType.agentSilent ? office.store.statement(BESIDE).pluck().get(about) : 0
    const once = { about, silence: number - (beside as number) }
    office.store.write(() =>
      setOff(
        office,
        session,
        // Each is noted, so that the next one doesn't take the place of the first in the round after.
        (triggers, flowid) =>
          triggers.filter((trigger) => isOver(trigger) && isNew(office, flowid, trigger, once))[0],
        due,
      ),
    )
    const known = before ?? new WeakMap<Trigger, number>()
    for (const [, { triggers }] of due)
      for (const trigger of triggers.filter(isOver)) known.set(trigger, number)
    done.set(session, known)
    yield
    waiting = waitingIn(office)
  }
}

/** Who is silent. An AI employee never is: it answers at once, or there is nothing to say. Nor is a visitor who waits. */
function silenceIn(session: LiveSession): Silence | undefined {
  const { status, waitsince, saidtime, accepttime, vcount, ocount, currentoperatortype } = session
  if (status !== visitorStatus.chat) return undefined
  // A transfer begins the same silence anew: what it sets off was done until an agent speaks.
  if (waitsince)
    return currentoperatortype === 0
      ? { type: triggerType.agentSilent, since: waitsince, number: ocount }
      : undefined
  return { type: triggerType.visitorSilent, since: Math.max(saidtime, accepttime), number: vcount }
}
