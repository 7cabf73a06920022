import { visitorStatus } from '@/contract/enums'
import { settingValue, type SettingValue } from '@/contract/settings'
import { listGroups } from '@/cloud/company/agents/groups'
import { isCutOff } from '@/cloud/company/agents/outage'
import { agent, SERVICE } from '../chat/acts/by'
import { transfer } from '../chat/acts/transfer'
import type { LiveSession } from '../chat/liveSessions'
import { outcomeOf, route } from '../chat/routing/route'
import { spanSince } from '@/cloud/ground/clock'
import type { LongWork } from '@/cloud/ground/longWork'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { isKeptFor } from './steps'

/** Counts for a conversation as more transfers than there can be rules. */
const STAYS = 100

/** The visitor's first message has no answer; since when the agent could have given it, `waitsince` tells. */
const isUnanswered = ({ status, currentoperatortype, firstreplytime, ocount, waitsince }: LiveSession) =>
  status === visitorStatus.chat && currentoperatortype === 0 && (!firstreplytime || !ocount) && waitsince > 0

const isOn = ({ enable, rules }: SettingValue<'allotdlytrans'>) => enable === 1 && rules.length > 0

/** Switching it on moves nothing that was unanswered before. */
export function keepWaiting({ store, chat }: Office, { name, before }: EventTypes['settingSaved']): void {
  if (name !== 'allotdlytrans' || isOn(settingValue(name, before)) || !isOn(readSetting(store, name))) return
  for (const session of chat.live.all())
    if (isUnanswered(session)) chat.live.changeSession(session, { delays: STAYS })
}

/** An agent whose line is broken with all others is about to return: until then none is in force. */
function rulesOf(office: Office) {
  const setting = readSetting(office.store, 'allotdlytrans')
  return isOn(setting) && !isCutOff(office) ? setting.rules : []
}

/**
 * Gives conversations whose first message stays unanswered to somebody else, by one rule after the other. Each counts
 * from the transfer before it; where a rule finds nobody free, the next one is asked after its own time.
 */
export function* transferDelayed(office: Office): LongWork {
  const { store, clock, chat } = office
  let rules = rulesOf(office)
  for (const session of chat.live.each()) {
    if (session.delays >= rules.length || session.isblack || !isUnanswered(session)) continue
    const seconds = spanSince(clock, session.waitsince) / 1000
    store.write(() => {
      for (const [place, rule] of rules.entries()) {
        if (place < session.delays) continue
        if (seconds < rule.seconds) return
        const agentid = findOther(office, session, rule.gid)
        if (!agentid) continue
        transfer(office, session, SERVICE, agent(agentid))
        return chat.live.changeSession(session, { delays: place + 1 })
      }
    })
    yield
    rules = rulesOf(office)
  }
}

/** Somebody else who is free, of a group or as new conversations are given out, which leaves some to one agent alone. */
function findOther(office: Office, session: LiveSession, gid: number): number | undefined {
  const mayTake = (agentid: number) => agentid !== session.currentoperatorid
  // A group that was deleted leaves it to the usual steps.
  const isThere = listGroups(office).some(({ id }) => id === gid)
  const outcome =
    isThere && !isKeptFor(office, session)
      ? outcomeOf(office, session, { to: 'agents', groups: [gid] }, { mayTake })
      : route(office, session, { kinds: ['agents'], mayTake })
  return outcome?.to === 'agent' ? outcome.agentid : undefined
}
