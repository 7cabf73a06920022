/*
 * Puts a tag on a visitor's conversation or takes it off, and tells listeners of it. The tags are
 * a comma-separated list of ids in the session, so 3,5 with tag 7 becomes 3,5,7.
 */
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import type { By } from './by'

interface Tagged {
  visitorid: string
  /** Without it, the visitor's newest conversation. */
  sessionid?: string
}

/** Puts a tag on a conversation, running or past, or takes it off. */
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
    .statement('SELECT sessionid, stagids FROM sessions WHERE sessionid = ? AND visitorid = ?')
    .get(id, visitorid) as { sessionid: string; stagids: string } | undefined
  if (!session) throw new ServiceError('sessionid_invalid')
  // Checked only when putting on, so a tag that no longer exists can still be taken off.
  if (isOn && !store.statement('SELECT 1 FROM session_tags WHERE id = ?').get(tagid)) {
    throw new ServiceError('param_error')
  }
  const tags = session.stagids.split(',').filter(Boolean)
  // A repeated request ends here, with no write and no second event.
  if (tags.includes(String(tagid)) === isOn) return
  const others = tags.filter((other) => other !== String(tagid))
  const stagids = (isOn ? [...others, tagid] : others).join(',')
  store.write(() => {
    // The visitor's live conversation may be another than the tagged one; a past one is changed in
    // the table alone.
    if (live?.sessionid === session.sessionid) {
      chat.live.changeSession(live, { stagids })
      chat.sync.visitorChanged(live)
    } else store.statement('UPDATE sessions SET stagids = ? WHERE sessionid = ?').run(stagids, id)
    events.tell('tagged', { visitorid, sessionid: session.sessionid, by, tagid, isOn })
  })
}
