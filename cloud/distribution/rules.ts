/*
 * Turns the company's own distribution rules into routing steps for one conversation. Rules whose
 * conditions don't fit its circumstances are dropped, and the rest keep their order.
 */
import { meets } from '@/contract/rules/conditions'
import { readMatchRule } from '@/contract/rules/matchRules'
import { circumstancesOf } from '../chat/circumstances'
import type { LiveSession } from '../chat/liveSessions'
import type { ToAgents } from '../chat/routing/step'
import { readSetting } from '../settings/records'
import type { Store } from '../store/store'

/** The company's own rules that fit the conversation, in their order, as whom each one means. */
export function fittingRules(store: Store, session: LiveSession): ToAgents[] {
  const { enable, rules } = readSetting(store, 'allotcustom')
  if (!enable || !rules.length) return []
  const circumstances = circumstancesOf(session)
  // A rule without conditions never fits. A target with an agent counts as that agent alone: gid 4
  // with oid 7 gives agent 7, while gid 4 with oid 0 gives group 4.
  return rules
    .filter(({ type, conditions }) => {
      const need = type ? 'all' : 'any'
      return conditions.length && meets({ need, list: conditions.map(readMatchRule) }, circumstances)
    })
    .map(({ targets, unmatch }) => ({
      to: 'agents',
      agents: targets.flatMap(({ oid }) => (oid > 0 ? oid : [])),
      groups: targets.flatMap(({ gid, oid }) => (oid > 0 || gid <= 0 ? [] : gid)),
      ...(unmatch && { otherwise: 'leaveMessage' }),
    }))
}
