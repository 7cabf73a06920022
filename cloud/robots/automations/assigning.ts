import { idsIn } from '@/cloud/ground/idsIn'
import type { AssignSettings } from '@/contract/flows/automations'
import { visitorStatus } from '@/contract/enums'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { handOver } from '@/cloud/conversations/chat/acts/transfer'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { findAgent, stillThere } from '@/cloud/conversations/chat/routing/agents'
import type { ToAgents } from '@/cloud/conversations/chat/routing/step'
import type { Office } from '../../office'

/**
 * Hands a conversation to one of the agents. Whoever serves it keeps it when they are among them, unless they were silent for
 * too long and another one is free. Gives where the way goes on when that isn't behind the node's plain output.
 */
export function assignAgents(
  office: Office,
  session: LiveSession,
  { operators = '', rule = 0, other = 0, apply = '2', othertarget }: AssignSettings,
  isAgentSilent = false,
): { to?: string | null } | undefined {
  const { status, currentoperatorid, currentoperatortype } = session
  if (status !== visitorStatus.chat && status !== visitorStatus.wait) return undefined
  const isAssigned = status === visitorStatus.chat && currentoperatortype === 0
  if (!apply.split(',').includes(isAssigned ? '1' : '2')) return undefined
  const agents = stillThere(office, idsIn(operators))
  // Nobody is sent away because all who were chosen have left.
  if (!agents.length && other !== 2) return undefined
  const to: ToAgents = { to: 'agents', agents, scheme: rule, otherwise: 'leaveMessage' }
  const isAnyFree = findAgent(office, to, (id) => !isAssigned || id !== currentoperatorid) !== undefined
  const isTheirs = isAssigned && agents.includes(currentoperatorid)
  if (isTheirs && !(isAgentSilent && isAnyFree)) return undefined
  if (!isAnyFree && other === 2) return { to: othertarget }
  const beyondLimit = !isAnyFree && other === 1
  const outcome = handOver(office, session, SERVICE, { to: { ...to, beyondLimit } })
  return outcome.to === 'agent' ? undefined : { to: null }
}
