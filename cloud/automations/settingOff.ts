/*
 * Decides when automations begin: when a chat is opened, a visitor writes, a conversation ends or
 * one side stays silent. Each occasion hands `setOff` a test for triggers, and `setOff` queues a
 * job of `running` that walks through the nodes. Openings and silences are met again and again, so
 * `isNew` notes them in `automation_firings`.
 */
import { triggerRule, triggerType, type Keyword, type Trigger } from '@/contract/automations'
import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import type { ChatEvents } from '../chat/events'
import type { LiveSession } from '../chat/liveSessions'
import { spanSince } from '../clock'
import type { Office } from '../office'
import { automationsInUse } from './inUse'
import { dropQuestions, takeAnswer } from './questions'
import { isMeant, running } from './running'

const HOUR = 3_600_000

/**
 * Asked for one trigger after the other until one fits. `isNew` leaves a note, so it must be the
 * last condition of a test, or a trigger that doesn't fit would count as used.
 */
type Fits = (trigger: Trigger, flowid: number) => boolean

/** Begins every automation that is meant for the visitor, on the branch of its first trigger that fits. */
function setOff(office: Office, visitorid: string, fits: Fits): void {
  const session = office.chat.live.get(visitorid)
  if (!session || session.isblack || session.accessway === accessway.colleague) return
  for (const [flowid, { start, triggers }] of automationsInUse(office)) {
    // One with odd settings keeps none of the others back.
    const error = office.store.attempt(() => {
      if (start.kind && !isMeant(session, start.rules?.type, start.rules?.condtions)) return
      const node = triggers.find((trigger) => fits(trigger, flowid))?.target
      if (node) begin(office, session, flowid, node)
    })
    if (error) office.log.error(`automation ${flowid}`, error)
  }
}

const begin = (office: Office, { visitorid, sessionid }: LiveSession, flowid: number, node: string) =>
  office.jobs.add(running, { flowid, node, visitorid, sessionid, steps: 0 }, { about: sessionid })

/**
 * `about` is a visitor or a conversation, and `silence` tells one silence from the next. An
 * `until` of 0 doesn't run out, since `forgetOpened` starts at 1.
 */
interface Once {
  about: string
  silence?: number
  until?: number
}

/** Remembers what sets an automation off; false when the same did before. */
function isNew({ store }: Office, flowid: number, { key, limit }: Trigger, once: Once): boolean {
  const { about, silence = 0, until = 0 } = once
  const before = store
    .statement('SELECT silence FROM automation_firings WHERE about = ? AND flowid = ? AND trigger = ?')
    .get(about, flowid, key) as { silence: number } | undefined
  // With a `limit` any earlier note is enough to refuse. Otherwise only the same silence is: after
  // a 3, another 3 is old and a 4 is new.
  if (before && (limit || before.silence === silence)) return false
  store
    .statement('INSERT OR REPLACE INTO automation_firings VALUES (?, ?, ?, ?, ?)')
    .run(flowid, key, about, silence, until)
  return true
}

/** Once within an hour, however often the visitor looks in. */
export function opened(office: Office, { visitorid }: ChatEvents['came']): void {
  const now = office.clock.now().getTime()
  // Must come first, since `isNew` doesn't look at `until`. A chat opened at 10:00 sets nothing
  // off at 10:40, which doesn't prolong the hour, but does so again at 11:00.
  forgetOpened(office)
  setOff(
    office,
    visitorid,
    (trigger, flowid) =>
      trigger.type === triggerType.opened &&
      isNew(office, flowid, trigger, { about: visitorid, until: now + HOUR }),
  )
}

export function forgetOpened({ store, clock }: Office): void {
  store.statement('DELETE FROM automation_firings WHERE until BETWEEN 1 AND ?').run(clock.now().getTime())
}

export function written(office: Office, { visitorid, ...heard }: ChatEvents['message']): void {
  const message = heard.original ?? heard.message
  const session = office.chat.live.get(visitorid)
  if (!session || message.msgtype !== msgType.visitormsg) return
  const answered = takeAnswer(office, visitorid, textOf(message))
  if (answered?.target) begin(office, session, answered.flowid, answered.target)
  // Triggers hear only the first message unless their `limit` is 1. So here a `limit` allows more,
  // while in `isNew` it allows less.
  const isFirst = session.vcount === 1
  setOff(
    office,
    visitorid,
    (trigger, flowid) =>
      // Whoever answers it doesn't set it off anew.
      flowid !== answered?.flowid &&
      trigger.type === triggerType.message &&
      (isFirst || trigger.limit === 1) &&
      isAbout(trigger, message),
  )
}

const textOf = ({ contenttype, content }: Message): string =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

function isAbout({ rule, condition, values = [], types = [] }: Trigger, message: Message): boolean {
  if (rule === triggerRule.types) return types.includes(message.contenttype)
  if (rule !== triggerRule.keywords) return true
  if (message.contenttype !== contentType.txt) return false
  const text = textOf(message).trim().toLowerCase()
  const holds = ({ option, value }: Keyword) => {
    const word = value.toLowerCase()
    // Options 0 and 1 look for the word within the text, 2 and 3 compare the whole, and odd ones
    // turn the result round: with option 1 and "price", "the price" doesn't hold.
    const isThere = option < 2 ? text.includes(word) : text === word
    return isThere === (option % 2 === 0)
  }
  // Without keywords `every` fits any text and `some` none.
  return condition ? values.every(holds) : values.some(holds)
}

const endings = new Map<number, number>([
  [msgType.operatorclosechat, triggerType.endedByAgent],
  [msgType.systemclosechat, triggerType.endedByService],
  [msgType.offlineclosechat, triggerType.endedByService],
])

export function ended(office: Office, { visitorid, sessionid, endtype }: ChatEvents['ended']): void {
  // Notes of silences go with the conversation; those of openings are kept under the visitor and
  // last their hour.
  office.store.statement('DELETE FROM automation_firings WHERE about = ?').run(sessionid)
  dropQuestions(office, visitorid)
  const ending = endings.get(endtype)
  if (ending) setOff(office, visitorid, ({ type }) => type === ending)
}

/** Looks who has said nothing for too long. A silence counts once, until that side has written again. */
export function followSilence(office: Office): void {
  const triggers = [...automationsInUse(office).values()].flatMap((automation) => automation.triggers)
  if (!triggers.some(({ timeout }) => timeout)) return
  for (const session of office.chat.live.all()) {
    if (session.status !== visitorStatus.chat) continue
    office.store.write(() =>
      setOff(office, session.visitorid, (trigger, flowid) => {
        const silence = silenceOf(office, session, trigger)
        const about = session.sessionid
        // Compared with `undefined`, because a `vcount` of 0 is a valid number for a silence.
        return silence !== undefined && isNew(office, flowid, trigger, { about, silence })
      }),
    )
  }
}

/** A number for the silence that has lasted as long as the trigger asks. */
function silenceOf({ clock }: Office, session: LiveSession, { type, timeout = 0 }: Trigger) {
  const { waitsince, lastmsgtime, accepttime, vcount, currentoperatortype } = session
  const isOver = (since: number) => spanSince(clock, since) >= timeout * 1_000
  // Counts from the later of the last message and the acceptance: with a `timeout` of 60, 10:00:00
  // and 10:00:30 make it due at 10:01:30.
  if (type === triggerType.visitorSilent)
    return !waitsince && isOver(Math.max(lastmsgtime, accepttime)) ? vcount : undefined
  if (type !== triggerType.agentSilent || !waitsince || currentoperatortype !== 0) return undefined
  // The start of the wait is its number, so a later wait counts as a new silence.
  return isOver(waitsince) ? waitsince : undefined
}
