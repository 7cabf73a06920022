import { randomInt } from 'node:crypto'
import { operatorStatus, visitorStatus } from '@/contract/enums'
import { nextAfter } from '@/cloud/company/agents/nextAfter'
import { agentsWith } from '@/cloud/company/agents/rights'
import { lastAgentOf } from '@/cloud/conversations/chat/visitors/acquainted'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { keeperOf } from '@/cloud/conversations/distribution/steps'
import type { EventTypes } from '../../events'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import { readNote, readSetting, writeNote } from '@/cloud/ground/settings/records'
import { setOwner } from './records'

const LAST_TURN = 'lastleadagent'
const HOUR = 3_600_000

/** A new lead goes to an agent, unless it has one. Whoever types a number into a customer of the pool mustn't lose them by it. */
export function allotLead(office: Office, { visitorid, isTyped }: EventTypes['leadGiven']): void {
  if (isTyped) return
  if (readSetting(office.store, 'customerallotprotect') && isAgentToCome(office, visitorid))
    office.jobs.add(allotting, visitorid, { after: HOUR, about: visitorid })
  else allot(office, visitorid)
}

/** Whether an agent may still take the conversation, in which the visitor is in the queue, with an AI employee or about to begin. */
function isAgentToCome({ chat }: Office, visitorid: string): boolean {
  const session = chat.live.get(visitorid)
  if (!session || session.endtime) return false
  const { status, currentoperatortype, unserved } = session
  if (status === visitorStatus.chat) return currentoperatortype === 1
  return status === visitorStatus.wait || (status === visitorStatus.visit && !unserved)
}

/** A lead that waits for the agent who gets the conversation, but not for ever. */
export const allotting = job<string>({ name: 'lead for an agent', change: allot })

/** An agent has the conversation, or nobody will: what the visitor leaves then goes to whoever gets the lead. */
export function allotWaiting(office: Office, visitorid: string): void {
  if (!office.jobs.isOpen(allotting, visitorid)) return
  office.jobs.cancel(allotting, visitorid)
  allot(office, visitorid)
}

const IN_POOL = 'SELECT 1 FROM customers WHERE visitorid = ? AND owneroid = 0'

function allot(office: Office, visitorid: string): void {
  if (!office.store.statement(IN_POOL).get(visitorid)) return
  const owner = leadOwner(office, visitorid)
  if (owner) setOwner(office, visitorid, SERVICE, owner)
}

/** Who gets a lead: the one agent for whom they came, else by the company's rules; 0, the public pool, when these name nobody. */
function leadOwner(office: Office, visitorid: string): number {
  const { store } = office
  const able = agentsWith(store, 'k13')
  const keeper = keeperOf(office, visitorid)
  if (keeper && able.includes(keeper)) return keeper
  const last = lastAgentOf(store, visitorid)
  if (last && readSetting(store, 'customerallotprotect') && able.includes(last)) return last

  const order = readSetting(store, 'customerallotops').map(({ oid }) => oid)
  if (readSetting(store, 'customerallottype') === 1) {
    const agents = order.filter((id) => able.includes(id))
    const status = store.statement('SELECT status FROM agents WHERE id = ?').pluck()
    const online = agents.filter((id) => status.get(id) === operatorStatus.online)
    const present = online.length ? online : agents
    return present.length ? present[randomInt(present.length)]! : 0
  }
  const next = nextAfter(Number(readNote(store, LAST_TURN)), order, able)
  if (next) writeNote(store, LAST_TURN, String(next))
  return next
}
