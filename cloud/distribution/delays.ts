import { visitorStatus } from '@/contract/enums'
import { agent, SERVICE } from '../chat/acts/by'
import { transfer } from '../chat/acts/transfer'
import type { LiveSession } from '../chat/liveSessions'
import { outcomeOf, route } from '../chat/routing/route'
import { spanSince } from '../clock'
import type { Office } from '../office'
import { readSetting } from '../settings/records'

/** The visitor's first message has no answer; since when the agent could have given it, `waitsince` tells. */
const isUnanswered = ({ status, currentoperatortype, firstreplytime, waitsince }: LiveSession) =>
  status === visitorStatus.chat && currentoperatortype === 0 && !firstreplytime && waitsince > 0

/**
 * Gives conversations whose first message stays unanswered to somebody else, by one rule after the other. Each counts
 * from the transfer before it. Where nobody is free the agent keeps the conversation until somebody is.
 */
export function transferDelayed(office: Office): void {
  const { store, clock, chat } = office
  const { enable, rules } = readSetting(store, 'allotdlytrans')
  if (!enable || !rules.length) return
  for (const session of chat.live.all()) {
    const rule = rules[session.delays]
    if (!rule || !isUnanswered(session)) continue
    if (spanSince(clock, session.waitsince) < rule.seconds * 1000) continue
    store.write(() => {
      const mayTake = (agentid: number) => agentid !== session.currentoperatorid
      const outcome = rule.gid
        ? outcomeOf(office, { to: 'agents', groups: [rule.gid] }, mayTake)
        : route(office, session, { kinds: ['agents'], mayTake })
      if (outcome?.to !== 'agent') return
      transfer(office, session, SERVICE, agent(outcome.agentid))
      chat.live.changeSession(session, { delays: session.delays + 1 })
    })
  }
}
