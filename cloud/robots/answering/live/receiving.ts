/*
 * Supplies two routing steps that look for an AI employee to receive a visitor. Both go through
 * the listed robots in order and take the first whose `reception_basic` setting fits in mode,
 * working time and target. Undefined means that the step names no robot.
 */
import { hoursOfDays, isWithin } from '@/contract/rules/hours'
import { meets } from '@/contract/rules/conditions'
import { readMatchRule, type MatchRule } from '@/contract/rules/matchRules'
import type { SettingValue } from '@/contract/settings'
import { circumstancesOf } from '@/cloud/conversations/chat/visitors/circumstances'
import { isHandedOver } from '@/cloud/conversations/chat/routing/handovers'
import { awaitingAgent } from '@/cloud/conversations/chat/turn/lastWord'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import type { RoutingStep } from '@/cloud/conversations/chat/routing/step'
import type { Office } from '../../../office'
import { listRobots } from '../../aiEmployees/robots'
import { readSetting } from '@/cloud/ground/settings/records'
import { anyoneOnline } from '@/cloud/company/agents/status'

type Reception = SettingValue<'reception_basic'>

/**
 * The session at hand is left out of the search; otherwise even a first visit would count as an
 * earlier one.
 */
const HAS_COME = 'SELECT 1 FROM sessions WHERE visitorid = ? AND sessionid <> ? LIMIT 1'

/**
 * Kind 0 takes everybody, kind 1 those without another session, and any other kind goes by the
 * rules: all of them where `type` is set, else one is enough.
 */
function isTarget({ store }: Office, session: LiveSession, { kind, type, rules = [] }: Reception['target']) {
  if (kind === 0) return true
  if (kind === 1) return !store.statement(HAS_COME).get(session.visitorid, session.sessionid)
  const list = (rules as MatchRule[]).map(readMatchRule)
  return meets({ need: type ? 'all' : 'any', list }, circumstancesOf(session))
}

/**
 * Dated ranges include their start and leave out their end: one from 9:00 to 12:00 holds at 9:00
 * but no longer at 12:00. Without rules, a type that goes by dates is never at work.
 */
function isAtWork({ clock }: Office, { type, rules = [] }: Reception['worktime']) {
  const now = clock.now()
  if (type === 0) return true
  if (type === 1) return isWithin(hoursOfDays(rules.flatMap((rule) => ('week' in rule ? rule : []))), now)
  return rules.some((rule) => 'start' in rule && now >= new Date(rule.start) && now < new Date(rule.end))
}

const HAS_SERVED = `SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = 27 LIMIT 1`

/** The first AI employee who takes the visitor in a mode: 0 when no agent is free, 1 before the agents. */
const received =
  (mode: 0 | 1): RoutingStep =>
  (office, session) => {
    // Where the platform brings no answers, only people can see to that.
    if (isHandedOver(office, session.visitorid) || isExpired(office, session)) return undefined
    for (const { id, state } of listRobots(office)) {
      if (state) continue
      const { target, worktime, reception } = readSetting(office.store, 'reception_basic', id)
      if (reception.mode !== mode || !isAtWork(office, worktime) || !isTarget(office, session, target))
        continue
      // Who was handed over once stays with the agents.
      const goesOn = session.currentoperatortype === 1 && session.currentoperatorid === id
      // With `sub` set, a session that already has such a message is passed over, unless this very
      // robot is serving it. Only this robot is skipped; a later one in the list may still take
      // the visitor.
      if (reception.sub && !goesOn && office.store.statement(HAS_SERVED).get(session.sessionid)) continue
      // What answers an agent is for people.
      if (mode === 1 && anyoneOnline(office) && awaitingAgent(office, session)) return undefined
      return { to: 'robot', robotid: id }
    }
    return undefined
  }

export const receptionSteps = { robotFirst: received(1), robotInstead: received(0) }
