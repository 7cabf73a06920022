import { operatorStatus } from '@/contract/enums'
import { repeat, type Round } from '@/cloud/ground/background'
import type { Office } from '../../office'
import { readNote, writeNote } from '@/cloud/ground/settings/records'
import { noteMissing, TIME_TO_RETURN } from './outage'
import { setStatus } from './status'

/** How long a window may be without connection before its agent counts as offline, beside the silence before. */
const GRACE = 4_000
const ALIVE = 'servicealive'
const MINUTE = 60_000

/** An agent whose windows all lost their connection takes no more conversations, unless one returns in time. */
export const missLost: Round = {
  name: 'missing lost connections',
  every: 1_000,
  run(office) {
    const { store, hub, clock } = office
    const { query } = store
    for (const id of hub.lostBefore(clock.elapsed() - GRACE)) {
      const agent = store.first(query.selectFrom('agents').select('status').where('id', '=', id))
      if (agent && agent.status !== operatorStatus.offline) setStatus(office, id, operatorStatus.offline, 0)
    }
  },
}

/** When the service was last at work before it started, to the minute. It holds for the first seconds. */
export const lastPulse = ({ store }: Office): number => Number(readNote(store, ALIVE))

const WERE_THERE = 'SELECT agentid FROM agent_states WHERE until >= ? OR until IS NULL'

/** On a machine with too little room they need longer than others give them. */
const LONGEST_RETURN = 120_000

/** Call it as the service starts: it then tells whether agents who were there before are still on their way back. */
export function awaitAgents(office: Office): () => boolean {
  const { store, hub, clock } = office
  const missing = new Set(store.statement(WERE_THERE).pluck().all(lastPulse(office)) as number[])
  return () => {
    if (clock.elapsed() > LONGEST_RETURN) missing.clear()
    for (const id of missing) if (hub.isConnected(id)) missing.delete(id)
    return missing.size > 0
  }
}

/** The window is back and hears its status; an agent who was taken offline meanwhile gets the earlier one again. */
export function connectionBack(office: Office, agentid: number): void {
  const { store } = office
  const { query } = store
  const now = store.first(
    query.selectFrom('agents').select(['status', 'leavestatus']).where('id', '=', agentid),
  )!
  const chosen = store.first(
    query
      .selectFrom('agent_states')
      .select(['status', 'leavestatus'])
      .where('agentid', '=', agentid)
      .orderBy('id', 'desc')
      .limit(1),
  )
  const { status, leavestatus } = now.status === operatorStatus.offline && chosen ? chosen : now
  setStatus(office, agentid, status, leavestatus)
}

const CLOSE = `INSERT INTO agent_states (agentid, status, leavestatus, since, until)
  SELECT agentid, status, leavestatus, since, @lastAlive FROM agent_states WHERE until IS NULL AND since < @lastAlive`

/** What a service that died left open lasted until it was last alive, and goes on for those who return. */
function leaveOutDeadTime({ store, clock }: Office, lastAlive: number): void {
  store.write(() => {
    store.statement(CLOSE).run({ lastAlive })
    store.statement('UPDATE agent_states SET since = ? WHERE until IS NULL').run(clock.now().getTime())
  })
}

/**
 * Nobody is there without the service. Of a service that died, windows that live on return within the usual time; all
 * others were there until it was last alive.
 */
export function followPresence(office: Office): () => void {
  const { store, hub, clock, events } = office
  const beAlive = () => writeNote(store, ALIVE, String(clock.now().getTime()))
  if (!readNote(store, ALIVE)) beAlive()
  const lastAlive = new Date(lastPulse(office))
  const stopped = store.all(
    store.query
      .selectFrom('agent_states')
      .select(['agentid', 'status as before'])
      .where('until', '>=', lastAlive.getTime())
      .groupBy('agentid'),
  )
  leaveOutDeadTime(office, lastAlive.getTime())
  let endPulse = () => {}

  const takeOffline = (isGone: (agentid: number) => boolean, time?: Date) => {
    const { query } = store
    const present = store.all(
      query.selectFrom('agents').select('id').where('status', '!=', operatorStatus.offline),
    )
    const gone = present.filter(({ id }) => isGone(id))
    for (const { id } of gone) setStatus(office, id, operatorStatus.offline, 0, time)
    return gone.length
  }
  const isMissing = (agentid: number) => !hub.isConnected(agentid)
  const timer = setTimeout(() => {
    // Not before: a start that ends sooner leaves it to the next to find who was there.
    beAlive()
    endPulse = repeat(beAlive, MINUTE)
    if (takeOffline(isMissing, lastAlive)) noteMissing(office)
    // The stop of the service had no consequences: those who don't come back leave only now.
    for (const { agentid, before } of stopped) {
      if (isMissing(agentid))
        events.tell('statusChanged', { agentid, before, status: operatorStatus.offline })
    }
  }, TIME_TO_RETURN)
  timer.unref()
  return () => {
    endPulse()
    clearTimeout(timer)
    takeOffline(() => true)
  }
}
