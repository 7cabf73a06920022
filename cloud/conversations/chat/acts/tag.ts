import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../../office'
import type { SessionTable } from '../schema'
import { agentOf, type By } from './by'

interface Tagged {
  visitorid: string
  /** Without it, the visitor's newest conversation. */
  sessionid?: string
}

/** Ids joined by commas, with this one or without. */
function withId(ids: string, id: number, isIn: boolean): string {
  const others = ids.split(',').filter((other) => other && other !== String(id))
  return (isIn ? [...others, id] : others).join(',')
}

/**
 * Puts a tag on a conversation, running or past, or takes it off. What an agent has taken off only an agent puts on again: the
 * words that an automation goes by come up more than once.
 */
export function tagSession(
  { store, chat, events }: Office,
  { visitorid, sessionid }: Tagged,
  by: By,
  tagid: number,
  isOn = true,
): void {
  const live = chat.live.get(visitorid)
  const id = sessionid || live?.sessionid
  const session = store
    .statement('SELECT sessionid, stagids, takenoff FROM sessions WHERE sessionid = ? AND visitorid = ?')
    .get(id, visitorid) as Pick<SessionTable, 'sessionid' | 'stagids' | 'takenoff'> | undefined
  if (!session) throw new ServiceError('sessionid_invalid')
  if (isOn && !store.statement('SELECT 1 FROM session_tags WHERE id = ?').get(tagid)) {
    throw new ServiceError('param_error')
  }
  const has = (ids: string) => ids.split(',').includes(String(tagid))
  const isAgent = agentOf(by) > 0
  if (has(session.stagids) === isOn || (isOn && !isAgent && has(session.takenoff))) return
  const stagids = withId(session.stagids, tagid, isOn)
  const takenoff = withId(session.takenoff, tagid, !isOn && isAgent)
  store.write(() => {
    if (live?.sessionid === session.sessionid) {
      chat.live.changeSession(live, { stagids, takenoff })
      chat.sync.visitorChanged(live)
    } else {
      const change = 'UPDATE sessions SET stagids = ?, takenoff = ? WHERE sessionid = ?'
      store.statement(change).run(stagids, takenoff, id)
    }
    events.tell('tagged', { visitorid, sessionid: session.sessionid, by, tagid, isOn })
  })
}
