/*
 * Turns the company's stored rules into routing targets for one conversation. Rules are first
 * tested against the visitor's circumstances, then their targets are reduced to agents and groups
 * that still exist; the stored order is kept throughout.
 */
import { meets } from '@/contract/rules/conditions'
import { readMatchRule } from '@/contract/rules/matchRules'
import { listGroups } from '@/cloud/company/agents/groups'
import { circumstancesOf } from '../chat/visitors/circumstances'
import type { LiveSession } from '../chat/liveSessions'
import { stillThere } from '../chat/routing/agents'
import type { ToAgents } from '../chat/routing/step'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/**
 * The company's own rules that fit the conversation, in their order, as whom each one means. One whose agents and groups
 * were all deleted means nobody any more.
 */
export function fittingRules(office: Office, session: LiveSession): ToAgents[] {
  const { enable, rules } = readSetting(office.store, 'allotcustom')
  if (!enable || !rules.length) return []
  const circumstances = circumstancesOf(session)
  const groupids = listGroups(office).map(({ id }) => id)
  return rules
    .filter(({ type, conditions }) => {
      // A truthy `type` demands every condition, otherwise one is enough. A rule without
      // conditions is dropped by the length check.
      const need = type ? 'all' : 'any'
      return conditions.length && meets({ need, list: conditions.map(readMatchRule) }, circumstances)
    })
    .flatMap(({ targets, unmatch }) => {
      // A target with a positive `oid` means that agent and its `gid` is ignored; otherwise it
      // means the group. Targets {oid 7, gid 3} and {oid 0, gid 4} give agent 7 and group 4.
      const named = targets.flatMap(({ oid }) => (oid > 0 ? oid : []))
      const agents = stillThere(office, named)
      const groups = targets.flatMap(({ gid, oid }) => (oid <= 0 && groupids.includes(gid) ? gid : []))
      if (!agents.length && !groups.length) return []
      return { to: 'agents', agents, groups, ...(unmatch && { otherwise: 'leaveMessage' }) }
    })
}
