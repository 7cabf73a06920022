import { randomInt } from 'node:crypto'
import { operatorStatus } from '@/contract/enums'
import { agentsWith } from '../accounts/rights'
import { SERVICE } from '../chat/acts/by'
import type { EventTypes } from '../events'
import type { Office } from '../office'
import { readNote, readSetting, writeNote } from '../settings/records'
import { setOwner } from './records'

const LAST_AGENT = `SELECT lastchatoid AS id FROM sessions
  WHERE visitorid = ? AND lastchatotype = 0 AND lastchatoid > 0 ORDER BY createtime DESC LIMIT 1`
const LAST_TURN = 'lastleadagent'

/** A new lead goes to an agent, unless it has one. Whoever types a number into a customer of the pool mustn't lose them by it. */
export function allotLead(office: Office, { visitorid, isTyped }: EventTypes['leadGiven']): void {
  if (isTyped) return
  const customer = office.store.statement('SELECT owneroid FROM customers WHERE visitorid = ?').get(visitorid)
  if ((customer as { owneroid: number } | undefined)?.owneroid !== 0) return
  const owner = leadOwner(office, visitorid)
  if (owner) setOwner(office, visitorid, SERVICE, owner)
}

/** Who gets a lead by the company's rules; 0, the public pool, when they name nobody. */
function leadOwner({ store }: Office, visitorid: string): number {
  const able = agentsWith(store, 'k13')
  if (readSetting(store, 'customerallotprotect')) {
    const last = store.statement(LAST_AGENT).pluck().get(visitorid) as number | undefined
    if (last && able.includes(last)) return last
  }

  const agents = readSetting(store, 'customerallotops')
    .map(({ oid }) => oid)
    .filter((id) => able.includes(id))
  if (!agents.length) return 0
  if (readSetting(store, 'customerallottype') === 1) {
    const status = store.statement('SELECT status FROM agents WHERE id = ?').pluck()
    const online = agents.filter((id) => status.get(id) === operatorStatus.online)
    const present = online.length ? online : agents
    return present[randomInt(present.length)]!
  }
  const next = agents[(agents.indexOf(Number(readNote(store, LAST_TURN))) + 1) % agents.length]!
  writeNote(store, LAST_TURN, String(next))
  return next
}
