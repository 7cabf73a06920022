import { operatorStatus, visitorStatus } from '@/contract/enums'
import { lastAgentOf, ownerOf } from '../chat/visitors/acquainted'
import { awaitingAgent } from '../chat/turn/lastWord'
import { mayJoinQueue } from '../chat/queue'
import type { LiveSession } from '../chat/liveSessions'
import { isAmong } from '../chat/routing/agents'
import type { RoutingSteps, ToAgents } from '../chat/routing/step'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { fittingRules } from './rules'

const IS_ONLINE = `SELECT status = ${operatorStatus.online} AS isonline FROM agents WHERE id = ? AND deleted = 0`
/** With a limit of 0 nobody is given conversations, not even those of their own customers. */
const GETS_ANY = 'SELECT 1 FROM agents WHERE id = ? AND maxreception > 0'

type ToOne = ToAgents & { agents: [number] }

/** Whoever came for one agent, where the company leaves such customers to that agent alone. */
export const isKeptFor = ({ store }: Office, { wantedoid }: LiveSession): boolean =>
  store.statement(IS_ONLINE).get(wantedoid) !== undefined && !!readSetting(store, 'allotselchat')

/** The agent whom alone the visitor gets, also for what is left while that one is away. */
export function keeperOf(office: Office, visitorid: string): number | undefined {
  const session = office.chat.live.get(visitorid)
  return session && isKeptFor(office, session) ? session.wantedoid : undefined
}

/** Whoever is kept for an agent who isn't there finds nobody, though others are. */
export function findsAgentGone(office: Office, session: LiveSession): boolean {
  const wanted = office.store.statement(IS_ONLINE).get(session.wantedoid) as { isonline: number } | undefined
  return wanted?.isonline === 0 && isKeptFor(office, session)
}

function owner({ store }: Office, { visitorid }: LiveSession): ToOne | undefined {
  const agentid = ownerOf(store, visitorid)
  if (!agentid) return undefined
  const beyondLimit = readSetting(store, 'allotprotect') === 1 && !!store.statement(GETS_ANY).get(agentid)
  return { to: 'agents', agents: [agentid], beyondLimit }
}

/** Also who has only written to them, as below a left message. */
function lastAgent(office: Office, session: LiveSession): ToOne | undefined {
  const { visitorid, lastchatoid, lastchatotype } = session
  if (!readSetting(office.store, 'allotrepeat')) return undefined
  const served = lastchatotype === 0 ? lastchatoid : lastAgentOf(office.store, visitorid)
  const agentid = awaitingAgent(office, session) ?? served
  return agentid ? { to: 'agents', agents: [agentid] } : undefined
}

/** Whoever comes back gets the agent they know also where a choice or a rule means several, if that is one of them. */
const knownFirst = (office: Office, session: LiveSession, meant: ToAgents): ToAgents[] => [
  ...[owner, lastAgent]
    .flatMap((known) => known(office, session) ?? [])
    .filter(({ agents: [agentid] }) => isAmong(office, meant, agentid)),
  meant,
]

/** Who gets a new conversation, by what the company settles on its page for it. */
export const distributionSteps: RoutingSteps = {
  /** Whoever comes for one agent may have to wait for that agent, or to leave a message. */
  wanted(office, session) {
    const { wantedoid, wantedgid, status } = session
    const wanted = office.store.statement(IS_ONLINE).get(wantedoid) as { isonline: number } | undefined
    if (!wanted)
      return wantedgid ? knownFirst(office, session, { to: 'agents', groups: [wantedgid] }) : undefined
    const only = { to: 'agents', agents: [wantedoid] } as const
    if (!isKeptFor(office, session)) return only
    const mayWait = wanted.isonline && (status === visitorStatus.wait || mayJoinQueue(office, session))
    return { ...only, otherwise: mayWait ? 'wait' : 'leaveMessage' }
  },
  rules: (office, session) =>
    fittingRules(office, session).flatMap((meant) => knownFirst(office, session, meant)),
  owner,
  lastAgent,
  everybody: () => ({ to: 'agents' }),
}
