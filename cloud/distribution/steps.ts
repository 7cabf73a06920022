import { operatorStatus } from '@/contract/enums'
import { lastAgentOf, ownerOf } from '../chat/acquainted'
import type { RoutingSteps } from '../chat/routing/step'
import { readSetting } from '../settings/records'
import { fittingRules } from './rules'

const IS_ONLINE = `SELECT status = ${operatorStatus.online} AS isonline FROM agents WHERE id = ? AND deleted = 0`

/** Who gets a new conversation, by what the company settles on its page for it. */
export const distributionSteps: RoutingSteps = {
  /** Whoever comes for one agent may have to wait for that agent, or to leave a message. */
  wanted({ store }, { wantedoid, wantedgid }) {
    const wanted = store.statement(IS_ONLINE).get(wantedoid) as { isonline: number } | undefined
    if (!wanted) return wantedgid ? { to: 'agents', groups: [wantedgid] } : undefined
    const isOnly = readSetting(store, 'allotselchat') === 1
    const otherwise = isOnly ? (wanted.isonline ? 'wait' : 'leaveMessage') : undefined
    return { to: 'agents', agents: [wantedoid], otherwise }
  },
  rules: fittingRules,
  owner({ store }, { visitorid }) {
    const owner = ownerOf(store, visitorid)
    if (!owner) return undefined
    return { to: 'agents', agents: [owner], beyondLimit: readSetting(store, 'allotprotect') === 1 }
  },
  lastAgent({ store }, { visitorid, lastchatoid, lastchatotype }) {
    if (!lastchatoid || !readSetting(store, 'allotrepeat')) return undefined
    if (lastchatotype === 0) return { to: 'agents', agents: [lastchatoid] }
    const known = lastAgentOf(store, visitorid)
    return known ? { to: 'agents', agents: [known] } : undefined
  },
  everybody: () => ({ to: 'agents' }),
}
